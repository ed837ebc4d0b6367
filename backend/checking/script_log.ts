import type { Person } from '../accounts/people';
import { momentLabel } from '../labels';
import { add, recordById } from '../records';
import { adminFamily } from '../request';
import type { World } from '../world';
import type { Script } from '../written/scripts';
import { writtenPartOf } from '../written/written_parts';
import { STATUS_LABELS } from './status_labels';

/** Somebody did something with a script. */
export interface LogEntry {
  id: number;
  scriptId: number;
  personId: number;
  text: string;
  at: number;
  /** A mark that had been given already was changed. */
  isNewMark: boolean;
  /** Somebody settled whose it is, without a look at it. */
  isShare: boolean;
}

export const note = (
  world: World,
  script: Script,
  person: Person,
  text: string,
  { isNewMark = false, isShare = false } = {},
): void => {
  const entry = { scriptId: script.id, personId: person.id, text, at: world.now() };
  add<LogEntry>(world.scriptLog, { ...entry, isNewMark, isShare });
};

export const nameOf = (world: World, personId: number | null): string | null =>
  world.people.find(({ id }) => id === personId)?.name ?? null;

const entryReply = (world: World, { personId, text, at }: LogEntry) => ({
  actor: nameOf(world, personId),
  text,
  at_label: momentLabel(at),
});

const logOf = (world: World, script: Script): LogEntry[] =>
  world.scriptLog.filter(({ scriptId }) => scriptId === script.id);

/** What a row tells of it: the last entry, and everybody who has looked at the script. */
export function logFacts(world: World, script: Script) {
  const log = logOf(world, script);
  const looks = log.filter(({ isShare }) => !isShare);
  const people = [...new Set(looks.map(({ personId }) => personId))];
  const last = log.at(-1);
  return {
    last: last ? entryReply(world, last) : null,
    people: people.map((id) => ({ name: nameOf(world, id) })),
  };
}

/** Who did what with a script, for the console. */
export const scriptLog = adminFamily();

scriptLog.get('/written/submissions/:id/log', (c) => {
  const { world } = c.var;
  const script = recordById(world.scripts, c.req.param('id'), 'খাতাটি পাওয়া যায়নি।');
  const exam = world.exams.find(({ id }) => id === script.examId);
  const newestFirst = logOf(world, script).toReversed();
  return c.json({
    submission: {
      name: nameOf(world, script.personId),
      status_label: STATUS_LABELS[script.status],
      awarded_marks: script.awardedMarks,
      total_marks: exam && writtenPartOf(world, exam)?.totalMarks,
    },
    logs: newestFirst.filter(({ isNewMark }) => !isNewMark).map((one) => entryReply(world, one)),
    mark_events: newestFirst
      .filter(({ isNewMark }) => isNewMark)
      .map((one) => entryReply(world, one)),
  });
});
