import { useEffect, useRef, useState } from 'react';
import { ErrorLogsDeskApi } from '../../api/desks/error_logs_calls';
import { Chip, Chips } from '../../kit/fields/chips';
import { Empty } from '../../kit/look/empty';
import { Figure, Figures } from '../../kit/look/figure';
import { Column, Row } from '../../kit/look/layout';
import { useLoad } from '../../kit/page/load';
import { LongList } from '../../kit/page/long_list';
import { usePage } from '../../kit/page/page_context';
import { asFlag, asRecords, type RecordMap } from '../../util/parse';
import { countAlerts } from '../alerts';
import { DeskPage } from '../shared/desk_page';
import { asCount, sentFigure } from '../shared/figures';
import { ErrorCard } from './error_card';
import { ResolveDialog } from './resolve_dialog';

const SOURCES = [
  { value: '', label: 'সব' },
  { value: 'SERVER', label: 'সার্ভার' },
  { value: 'CLIENT', label: 'অ্যাপ' },
];

/** What fails on people's phones and on the server, each kind once, until it is mended. */
export function ErrorLogsTab() {
  const page = usePage();
  const [filter, setFilter] = useState({ source: '', unresolved: true });
  // The old ones stand until the new ones are there, also those of another filter.
  const asked = useRef(filter);
  const errors = useLoad(
    () => ErrorLogsDeskApi.adminErrorLogs(asked.current.source, asked.current.unresolved),
    [],
  );

  const { value } = errors;
  useEffect(() => {
    if (value && 'unresolved_count' in value) {
      countAlerts({ errors: asCount(value.unresolved_count) });
    }
  }, [value]);

  const choose = (change: Partial<typeof filter>) => {
    asked.current = { ...asked.current, ...change };
    setFilter(asked.current);
    void errors.renew();
  };

  const reopen = async ({ id }: RecordMap) => {
    const done = await page.attempt(() => ErrorLogsDeskApi.adminResolveError(id, false, null));
    // Also after a failure: it may have worked all the same.
    await (done ? errors.renew() : errors.reload());
  };
  const resolve = async ({ id }: RecordMap) => {
    const onFailure = () => void errors.reload();
    const done = await page.dialog(() => <ResolveDialog id={id} onFailure={onFailure} />);
    if (done) await errors.renew();
  };

  return (
    <DeskPage of={errors} retry>
      {(reply) => {
        const rows = asRecords(reply.data);
        return (
          <Column gap={14}>
            <Figures>
              <Figure label="শেষ ২৪ ঘণ্টায়" value={sentFigure(reply.last_24h)} color="red" />
              <Figure label="অমীমাংসিত" value={sentFigure(reply.unresolved_count)} color="gold" />
              <Figure label="মোট ধরন" value={sentFigure(reply.total)} color="ink" />
            </Figures>
            <Row gap={8} wrap>
              <Chips
                label="কোথাকার ত্রুটি"
                choices={SOURCES}
                value={filter.source}
                onChange={(source) => choose({ source })}
              />
              <Chip
                chosen={filter.unresolved}
                onPress={() => choose({ unresolved: !filter.unresolved })}
              >
                শুধু অমীমাংসিত
              </Chip>
            </Row>
            {rows.length > 0 ? (
              <LongList>
                {rows.map((error) => (
                  <ErrorCard
                    key={error.id}
                    error={error}
                    onTurn={() => (asFlag(error.is_resolved) ? reopen(error) : resolve(error))}
                  />
                ))}
              </LongList>
            ) : (
              <Empty>কোনো ত্রুটি নেই — সব ঠিক আছে।</Empty>
            )}
          </Column>
        );
      }}
    </DeskPage>
  );
}
