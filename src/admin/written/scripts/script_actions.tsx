import { WrittenDeskApi } from '../../../api/desks/written_calls';
import { showSnack } from '../../../kit/layers/messenger';
import type { PageRoute } from '../../../kit/page/navigator';
import { asInt, asList, asMap, asText, type JsonMap, type RecordMap } from '../../../util/parse';
import { surely } from '../../../util/surely';
import { RecheckSheet } from './recheck_sheet';
import {
  partsToRecheck,
  quotedName,
  readScripts,
  type ScriptList,
  secondLeft,
} from './script_choices';
import { TeacherSheet } from './teacher_sheet';

/** The page with the list of an exam's scripts, on which the actions show their dialogs. */
export interface ScriptsPage {
  examId: number;
  page: PageRoute;
  list: ScriptList;
}

interface Change {
  /** Names the change, to tell it from others of the same script. */
  name: string;
  send: () => Promise<unknown>;
  /** Whether the script's new row shows the change, for finding out after a lost answer. */
  hasWorked: (row: RecordMap) => boolean;
  told?: string;
}

async function change(
  { examId, page }: ScriptsPage,
  { id }: RecordMap,
  { name, send, hasWorked, told }: Change,
): Promise<void> {
  const read = () => WrittenDeskApi.adminWrittenSubmissions(examId);
  const isThere = (now: JsonMap) => {
    const row = readScripts(now).rows.find((one) => one.id === id);
    return row !== undefined && hasWorked(row);
  };
  const isDone = await page.attempt(() => surely(`script ${id}: ${name}`, send, read, isThere));
  if (isDone && told && page.shown) showSnack(told);
}

/** Changes the parts of a script. */
const changeParts = (
  on: ScriptsPage,
  row: RecordMap,
  sent: Parameters<typeof WrittenDeskApi.adminWrittenScriptParts>[1],
  end: Pick<Change, 'hasWorked' | 'told'>,
): Promise<void> =>
  change(on, row, {
    name: JSON.stringify(sent),
    send: () => WrittenDeskApi.adminWrittenScriptParts(row.id, sent),
    ...end,
  });

/** Gives a script to another teacher of the exam. */
export async function moveScript(on: ScriptsPage, row: RecordMap): Promise<void> {
  const held = asInt(row.assigned_to);
  const count = (value: unknown) => asText(value) || '0';
  const to = await on.page.sheet<number>((close) => (
    <TeacherSheet
      title={`${quotedName(row)}-এর খাতা কে দেখবেন?`}
      teachers={on.list.pool}
      chosen={held}
      note={({ scripts, pending }) => `${count(scripts)} টি খাতা · বাকি ${count(pending)}`}
      close={close}
    />
  ));
  if (to === undefined || to === held || !on.page.shown) return;
  await change(on, row, {
    name: `to teacher ${to}`,
    send: () => WrittenDeskApi.adminWrittenMoveScript(row.id, to),
    hasWorked: (now) => asInt(now.assigned_to) === to,
  });
}

const partIn = (row: JsonMap, key: unknown, round: number): JsonMap | undefined =>
  asList(row.parts)
    .map(asMap)
    .find((one) => one.part === key && asInt(one.round) === round);

/** Gives one part of a script to another teacher, whoever that is. */
export async function movePart(on: ScriptsPage, row: RecordMap, part: JsonMap): Promise<void> {
  const held = asInt(part.checker_id);
  const label = asText(part.label);
  const to = await on.page.sheet<number>((close) => (
    <TeacherSheet
      title={`${quotedName(row)} — ${label} কে দেখবেন?`}
      teachers={on.list.teachers}
      chosen={held}
      close={close}
    />
  ));
  if (to === undefined || to === held || !on.page.shown) return;
  const key = asText(part.part);
  await changeParts(
    on,
    row,
    { round: 1, part: key, checkerId: to },
    {
      hasWorked: (now) => asInt(partIn(now, key, 1)?.checker_id) === to,
      told: `${label} অন্য শিক্ষকের কাছে গেছে।`,
    },
  );
}

/** Has a marked script, or parts of it, looked at once more. */
export async function sendToRecheck(on: ScriptsPage, row: RecordMap): Promise<void> {
  const checkers = await on.page.sheet<Record<string, number>>((close) => (
    <RecheckSheet
      title={`${quotedName(row)} — ২য় পরীক্ষক`}
      parts={partsToRecheck(on.list, row)}
      teachers={on.list.teachers}
      close={close}
    />
  ));
  if (!checkers || !on.page.shown) return;
  await changeParts(
    on,
    row,
    { round: 2, checkers },
    {
      hasWorked: (now) =>
        Object.entries(checkers).every(
          ([key, id]) => asInt(partIn(now, key, 2)?.checker_id) === id,
        ),
      told: 'খাতাটি ২য় পরীক্ষকের কাছে গেছে।',
    },
  );
}

/** Cancels the second examination, as far as it hasn't been done yet. */
export const cancelRecheck = (on: ScriptsPage, row: RecordMap): Promise<void> =>
  changeParts(
    on,
    row,
    { round: 2, cancel: true },
    {
      hasWorked: (now) => secondLeft(row).every(({ part }) => !partIn(now, part, 2)),
      told: '২য় পরীক্ষা বাতিল হয়েছে।',
    },
  );
