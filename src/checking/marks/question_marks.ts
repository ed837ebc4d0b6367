import { sumOfMarks } from '../../util/exam_marks';
import { asMap, asNum, asRecords, asText, type JsonMap, type RecordMap } from '../../util/parse';

/** What a teacher gives for one question of a script. */
export interface GivenMark {
  readonly mark: number | null;
  readonly comment: string;
}

/** By the answers' ids. */
export type GivenMarks = ReadonlyMap<number, GivenMark>;

/** The marks that a script's answers came with: nobody has to give them again. */
export const marksSoFar = (answers: readonly RecordMap[]): GivenMarks =>
  new Map(
    answers.map(({ id, awarded, comment }) => [
      id,
      { mark: asNum(awarded), comment: asText(comment) },
    ]),
  );

/** Another teacher may have some of a script's questions. */
export const isOwn = ({ mine }: JsonMap): boolean => mine !== false;

/** The first of one's own questions that has no mark yet. */
export const firstUnmarked = (
  answers: readonly RecordMap[],
  given: GivenMarks,
): RecordMap | undefined =>
  answers.find((answer) => isOwn(answer) && (given.get(answer.id)?.mark ?? null) === null);

export const itemsToSend = (answers: readonly RecordMap[], given: GivenMarks): JsonMap[] =>
  answers.filter(isOwn).map(({ id }) => ({
    answer_id: id,
    marks: given.get(id)?.mark,
    comment: given.get(id)?.comment.trim(),
  }));

/** Whether the script, as it is now, has these very marks and comments. */
export function areGiven(items: readonly JsonMap[], script: JsonMap): boolean {
  const given = marksSoFar(asRecords(script.answers));
  return items.every(({ answer_id: id, marks, comment }) => {
    const now = given.get(Number(id));
    return now?.mark === marks && now?.comment === comment;
  });
}

/** What the script has by now, and what it could have, the other teachers' questions included. */
export function sumLine(answers: readonly RecordMap[], given: GivenMarks): string {
  const got = sumOfMarks(answers.map(({ id }) => given.get(id)?.mark ?? null));
  const most = sumOfMarks(answers.map(({ question }) => asNum(asMap(question).marks_max)));
  return `মোট: ${got} / ${most}`;
}
