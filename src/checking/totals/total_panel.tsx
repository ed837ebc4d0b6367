import { useRef } from 'react';
import { keysToPage } from '../../ink/marker/keys_to_page';
import type { TextFieldHandle } from '../../kit/fields/field_handle';
import { Button } from '../../kit/look/button';
import { Text } from '../../kit/look/text';
import { useValue } from '../../kit/look/use_value';
import { useIsWide } from '../../kit/look/wide';
import { usePage } from '../../kit/page/page_context';
import { asInt, type JsonMap } from '../../util/parse';
import { partsSummaryLine } from '../../widgets/scripts/script_lines';
import type { Grading } from '../grading/grading';
import { leaveKeys, useMarkingKeys } from '../grading/marking_keys';
import { MissedPagesDialog } from './missed_pages_dialog';
import { headLine, isSecondRound, partLine } from './script_heading';
import type { MissedAnswer, ScriptTotal } from './script_total';
import { TotalEntry } from './total_entry';
import { TotalMenu } from './total_menu';

/** The total of the script that lies open, all there is to know for it, and the ways on. */
export function TotalPanel({ grading, total }: { grading: Grading; total: ScriptTotal }) {
  const page = usePage();
  const { busy } = useValue(grading.state);
  const entry = useRef<TextFieldHandle>(null);
  const panel = useRef<HTMLDivElement>(null);
  const ask = (missed: readonly number[]) => {
    // Who looks again wants the page back, not the keyboard over it.
    keysToPage(panel.current!);
    return page.dialog<MissedAnswer>((close) => (
      <MissedPagesDialog missed={missed} onDone={close} />
    ));
  };
  const submit = () => total.submit(ask);
  // From the page to its total; there Enter hands it in.
  useMarkingKeys((key) => (key === 'Enter' ? () => entry.current?.focus() : undefined));
  return (
    // biome-ignore lint/a11y/noStaticElementInteractions: it only keeps the focus where it is
    <div ref={panel} className="total-panel" onMouseDown={leaveKeys}>
      <div className="total-form">
        <About grading={grading} total={total} />
        <TotalEntry ref={entry} total={total} onSubmit={submit} />
        <Button busy={busy} onPress={submit} data-key="total-submit">
          {busy ? 'জমা হচ্ছে…' : submitWord(total.part, grading.isSingle)}
        </Button>
        <TotalMenu grading={grading} held={total.held} />
      </div>
    </div>
  );
}

function submitWord(part: JsonMap | null, isSingle: boolean): string {
  if (part) return isSingle ? 'অনুমোদন দিন' : 'অনুমোদন ও পরের খাতা';
  return isSingle ? 'জমা দিন' : 'জমা ও পরের খাতা';
}

/** Whose script it is, which part is to be marked, and how far it and the others have come. */
function About({ grading, total }: { grading: Grading; total: ScriptTotal }) {
  const isWide = useIsWide();
  const { setup } = useValue(grading.state);
  const { ink, isSum } = useValue(total.state);
  const { part, held } = total;
  const parts = isWide && partsSummaryLine(held.record.parts, { names: false });
  const inkLine = [ink.line, isSum && 'মোট = খাতার নম্বর যোগ'].filter(Boolean).join(' · ');
  return (
    <div className="total-about" data-awaits={(setup.canAnnotate && !inkLine) || undefined}>
      <div className="total-head">
        <Text size={13.5} weight={700} lines={1}>
          {headLine(held.record)}
        </Text>
      </div>
      <Status grading={grading} total={total} />
      {part && (
        <Text
          size={12}
          weight={600}
          height={1.35}
          lines={isWide ? 4 : 2}
          color={isSecondRound(part) ? 'second-round' : 'primary'}
          data-key="part-line"
        >
          {partLine(part)}
        </Text>
      )}
      {parts && (
        <Text size={11.5} color="muted" lines={1}>
          {parts}
        </Text>
      )}
      {inkLine && (
        <div className="total-ink">
          <Text size={12} weight={600} height={1.35} lines={2} color="green" data-key="ink-line">
            {inkLine}
          </Text>
        </div>
      )}
    </div>
  );
}

/** What is wrong; else what became of the script before, and how many are left. */
function Status({ grading, total }: { grading: Grading; total: ScriptTotal }) {
  const { stats, note } = useValue(grading.state);
  const { message } = useValue(total.state);
  const left = grading.isSingle ? null : stats?.scripts_pending;
  const told = [note !== null && `✓ ${note}`, left != null && `বাকি ${asInt(left) ?? 0} টি খাতা`]
    .filter(Boolean)
    .join(' · ');
  if (!message && !told) return null;
  return (
    <div className="total-status" aria-live="polite">
      {message ? (
        <Text size={12.5} color="error">
          {message}
        </Text>
      ) : (
        <Text size={12} color="muted" lines={1}>
          {told}
        </Text>
      )}
    </div>
  );
}
