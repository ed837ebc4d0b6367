import { Check, SkipForward } from 'lucide-react';
import type { ReactNode } from 'react';
import { Button } from '../../kit/look/button';
import { Column, Row } from '../../kit/look/layout';
import { Text } from '../../kit/look/text';
import { useValue } from '../../kit/look/use_value';
import { PartFoot } from '../../kit/page/part_foot';
import { asText } from '../../util/parse';
import type { Grading } from '../grading/grading';
import { leaveKeys } from '../grading/marking_keys';

interface Props {
  grading: Grading;
  /** What is wrong, in place of the counts at the foot. */
  message?: string | null;
  onSave: () => unknown;
  children: ReactNode;
}

/** What a teacher fills in for one item, with the ways out below it and the save at the foot. */
export function PanelFrame({ grading, message, onSave, children }: Props) {
  const { stats, busy } = useValue(grading.state);
  const count = (key: string) => asText(stats?.[key]) || '0';
  return (
    // biome-ignore lint/a11y/noStaticElementInteractions: it only keeps the focus where it is
    <div className="grading-panel" onMouseDown={leaveKeys}>
      <div>
        {children}
        <Row justify="between">
          <Button
            kind="text"
            icon={<SkipForward size={18} />}
            disabled={busy}
            onPress={() => grading.skip()}
          >
            এড়িয়ে যান
          </Button>
          <Button kind="text" disabled={busy} onPress={grading.leave}>
            তালিকায় ফিরুন
          </Button>
        </Row>
      </div>
      <PartFoot>
        <Column gap={6}>
          {message ? (
            <Text size={12.5} color="error" align="center">
              {message}
            </Text>
          ) : (
            stats && (
              <Text size={12.5} color="muted" align="center">
                {`বাকি ${count('pending')} · দেখা হয়েছে ${count('checked')}/${count('total')}`}
              </Text>
            )
          )}
          <Button icon={<Check size={20} />} busy={busy} onPress={() => onSave()}>
            {busy ? 'সংরক্ষণ হচ্ছে…' : 'সংরক্ষণ ও পরের খাতা'}
          </Button>
        </Column>
      </PartFoot>
    </div>
  );
}
