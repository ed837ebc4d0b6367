/*
 * Shows the recorded errors with three figures and two filters, and lets an administrator solve or
 * reopen an error. The filter drives the load; its reply goes two ways, into `known` for the
 * figures and the alert count, and through `Loaded` to the cards. A card hands its record back to
 * `turn`, which either sends the request at once or opens a dialog.
 */
import { useEffect, useState } from 'react';
import { ErrorLogsDeskApi } from '../../api/desks/error_logs_calls';
import { Chip, Chips } from '../../kit/fields/chips';
import { Empty } from '../../kit/look/empty';
import { Figure, Figures } from '../../kit/look/figure';
import { Column, ResponsiveCenter, Row } from '../../kit/look/layout';
import { Loaded, useLoad } from '../../kit/page/load';
import { LongList } from '../../kit/page/long_list';
import { Page } from '../../kit/page/page';
import { usePage } from '../../kit/page/page_context';
import { Renewing } from '../../kit/page/renewing';
import { asFlag, asRecords, type JsonMap, type RecordMap } from '../../util/parse';
import { countAlerts } from '../alerts';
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
  // Both filters live in one object, which is also the loader's dependency. A change must make a
  // new object, as the spreads below do, and keep the other filter's value.
  const [filter, setFilter] = useState({ source: '', unresolved: true });
  const errors = useLoad(
    () => ErrorLogsDeskApi.adminErrorLogs(filter.source, filter.unresolved),
    [filter],
  );
  const choose = errors.choosing(filter, setFilter);
  // The figures stay while another search is being loaded.
  const [known, setKnown] = useState<JsonMap>();
  // State is set while rendering, which React allows under a condition like this: the next pass
  // finds both the same and stops. Without the comparison it would render without end.
  if (errors.value && errors.value !== known) setKnown(errors.value);

  // This tells code outside the component, so it runs after rendering and not in it. A reply
  // without `unresolved_count` leaves the alert count as it was.
  useEffect(() => {
    if (known && 'unresolved_count' in known) {
      countAlerts({ errors: asCount(known.unresolved_count) });
    }
  }, [known]);

  // Reopening needs no words, so it is sent straight away with `false` and no note. Solving goes
  // through the dialog, which asks for the note and sends the request itself.
  const turn = ({ id, is_resolved }: RecordMap) =>
    asFlag(is_resolved)
      ? page.attempt(() => ErrorLogsDeskApi.adminResolveError(id, false, null))
      : page.dialog(() => <ResolveDialog id={id} />);

  return (
    <Page embedded fill onPull={errors.pull} head={<Renewing of={errors} />}>
      <ResponsiveCenter maxWidth={760} padding={16}>
        <Column gap={14}>
          {known && (
            <>
              <Figures>
                <Figure label="শেষ ২৪ ঘণ্টায়" value={sentFigure(known.last_24h)} color="red" />
                <Figure label="অমীমাংসিত" value={sentFigure(known.unresolved_count)} color="gold" />
                <Figure label="মোট ধরন" value={sentFigure(known.total)} color="ink" />
              </Figures>
              <Row gap={8} wrap>
                <Chips
                  label="কোথাকার ত্রুটি"
                  choices={SOURCES}
                  value={filter.source}
                  onChange={(source) => choose({ ...filter, source })}
                />
                <Chip
                  chosen={filter.unresolved}
                  onPress={() => choose({ ...filter, unresolved: !filter.unresolved })}
                >
                  শুধু অমীমাংসিত
                </Chip>
              </Row>
            </>
          )}
          <Loaded of={errors}>{(reply) => <ErrorCards of={reply} onTurn={turn} />}</Loaded>
        </Column>
      </ResponsiveCenter>
    </Page>
  );
}

function ErrorCards(props: { of: JsonMap; onTurn: (error: RecordMap) => Promise<unknown> }) {
  const rows = asRecords(props.of.data);
  if (rows.length === 0) return <Empty>কোনো ত্রুটি নেই — সব ঠিক আছে।</Empty>;
  return (
    <LongList>
      {rows.map((error) => (
        <ErrorCard key={error.id} error={error} onTurn={() => props.onTurn(error)} />
      ))}
    </LongList>
  );
}
