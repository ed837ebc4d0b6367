/*
 * Draws one script as a card that can be pressed: an icon for its status, a title, its marks, and
 * as many lines of detail as its data allows. `titleOf`, `Marks` and `linesOf` each read the same
 * raw row, and the last two ask `isOpenScript` for themselves, since an open script is worded
 * differently. `isAdmin` adds the mobile number, the teacher and the button for the history.
 */
import { History } from 'lucide-react';
import type { ReactNode } from 'react';
import { IconButton } from '../../kit/look/button';
import { IconSquare } from '../../kit/look/icon_square';
import { Column, Row } from '../../kit/look/layout';
import { CardTitle, PressableCard } from '../../kit/look/pressable_card';
import { Text } from '../../kit/look/text';
import { usePage } from '../../kit/page/page_context';
import { asFlag, asInt, asList, asMap, asText, isMap, type JsonMap } from '../../util/parse';
import { markText } from './mark_text';
import { inkSummaryLine, partsSummaryLine } from './script_lines';
import { showScriptLog } from './script_log';
import { isOpenScript, statusLook } from './script_status';

interface Props {
  row: JsonMap;
  /** Administrators also read who the student is, and who did what. */
  isAdmin: boolean;
  onOpen?: () => unknown;
  /** At the end of the row. */
  trailing?: ReactNode;
}

/** One student's script: its state, who checks it, and its marks. */
export function ScriptRowTile({ row, isAdmin, onOpen, trailing }: Props) {
  const page = usePage();
  const [icon, color] = statusLook(asText(row.status));
  // The history is asked for by a numeric id, so without one even an administrator gets no button
  // for it.
  const id = asInt(row.id);
  return (
    <PressableCard
      background="surface"
      border="hairline"
      radius={14}
      padding={[12, 12]}
      onPress={onOpen}
      data-key={`script-row-${asText(row.id)}`}
    >
      <Row gap={10} align="start">
        <IconSquare icon={icon} color={color} />
        <Column grow gap={2}>
          <Row gap={8}>
            <Text size={15} weight={600} grow>
              <CardTitle>{titleOf(row, isAdmin)}</CardTitle>
            </Text>
            <Marks row={row} />
            <Row>
              {isAdmin && id !== null && (
                <IconButton
                  icon={<History size={20} />}
                  label="কে কী করেছেন (ইতিহাস)"
                  onPress={() => showScriptLog(page, id)}
                />
              )}
              {trailing}
            </Row>
          </Row>
          {linesOf(row, isAdmin).map((line) => (
            <Text key={line} note>
              {line}
            </Text>
          ))}
        </Column>
      </Row>
    </PressableCard>
  );
}

/**
 * `label` goes before `name`, and where the chosen one is empty the id stands in, as in `খাতা
 * #12`. The mobile number is added for administrators only.
 */
function titleOf({ id, label, name, mobile }: JsonMap, isAdmin: boolean): string {
  const title = asText(label ?? name) || `খাতা #${asText(id)}`;
  return isAdmin && asText(mobile) ? `${title}  ${asText(mobile)}` : title;
}

function Marks({ row }: { row: JsonMap }) {
  const isOpen = isOpenScript(row);
  // A mark of 0 counts as marked; only null or undefined does not.
  const isMarked = row.awarded_marks != null;
  // Two cases get the primary color: an open script still without marks, which reads `দেখুন`, and
  // a published one, known by its flag or its date. Marks that are not yet published stay plain.
  const stands = (isOpen && !isMarked) || asFlag(row.published) || row.published_at != null;
  const unmarked = isOpen ? 'দেখুন' : '—';
  return (
    <Text weight={700} color={stands ? 'primary' : undefined} whole>
      {isMarked ? `${markText(row.awarded_marks)}/${markText(row.total_marks)}` : unmarked}
    </Text>
  );
}

/** What is said below the title, a line each. */
function linesOf(row: JsonMap, isAdmin: boolean): string[] {
  // Lines that don't apply come out as null or false, and the filter at the end keeps only
  // strings. The first line is there for each script, because a missing page count is told as 0.
  const isOpen = isOpenScript(row);
  const { last, people } = asMap(row.log);
  // These names are told only from two on; a single one gets no line of its own.
  const names = asList(people).map((person) => asText(asMap(person).name));
  return [
    [
      asText(row.status_label ?? row.status),
      `ছবি ${asText(row.pages_count) || 0}`,
      asFlag(row.is_late) && 'দেরিতে',
      teacherOf(row, isOpen, isAdmin),
    ]
      .filter(Boolean)
      .join(' · '),
    inkSummaryLine(row.ink, isOpen),
    partsSummaryLine(row.parts),
    row.busy_with != null && `✍️ ${asText(row.busy_with)} এখন দেখছেন`,
    names.length > 1 && `দেখেছেন: ${names.join(', ')}`,
    isMap(last) && `শেষ: ${asText(last.actor)} — ${asText(last.text)} (${asText(last.at_label)})`,
  ].filter((line) => typeof line === 'string');
}

function teacherOf(row: JsonMap, isOpen: boolean, isAdmin: boolean): string {
  // Once a script is no longer open, its checker is named to everybody. Otherwise only
  // administrators read a teacher's name, the checker's before that of the one assigned; for
  // others the empty string is filtered out of the first line.
  if (row.checked_by_name != null && !isOpen) return `দেখেছেন: ${asText(row.checked_by_name)}`;
  const teacher = row.checked_by_name ?? row.assigned_name;
  return isAdmin && teacher != null ? `শিক্ষক: ${asText(teacher)}` : '';
}
