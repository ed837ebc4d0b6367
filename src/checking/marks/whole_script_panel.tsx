/*
 * Shows all questions of one script and saves the teacher's own marks in a single request. The
 * marks live in one map by answer id, changed through `give` by the blocks and by the keys alike.
 * `save` first looks for an own question without a mark and leads the teacher to it; only a
 * complete set is sent. Questions of other teachers are shown and count in the sum, but are
 * neither demanded nor sent.
 */
import { useState } from 'react';
import { CheckerApi } from '../../api/checker_calls';
import { Divider, Row } from '../../kit/look/layout';
import { Text } from '../../kit/look/text';
import { usePage } from '../../kit/page/page_context';
import { asFlag, asMap, asRecords, asText } from '../../util/parse';
import { useEnteredMarks } from '../grading/entered_marks';
import { scriptIdOf } from '../grading/held_item';
import { useMarkingKeys } from '../grading/marking_keys';
import type { ModeProps } from '../grading/mode_view';
import { AnswerBlock, answerInFocus, focusAnswer } from './answer_block';
import { markSteps } from './mark_steps';
import { PanelFrame } from './panel_frame';
import {
  areGiven,
  firstUnmarked,
  type GivenMark,
  isOwn,
  itemsToSend,
  marksSoFar,
  sumLine,
} from './question_marks';

/** Every question of a script, with the mark that it gets. */
export function WholeScriptPanel({ grading, held }: ModeProps) {
  const page = usePage();
  const { submission, student, answers: all } = held.record;
  // Read once when the panel mounts, so the list and the map of marks below start from the same
  // answers.
  const [answers] = useState(() => asRecords(all));
  const [given, setGiven] = useEnteredMarks(held, () => marksSoFar(answers));
  const [message, setMessage] = useState<string | null>(null);

  const give = (id: number, changes: Partial<GivenMark>) => {
    // What is changed while it is being sent would be lost with the script.
    if (grading.state.now.busy) return;
    // The map is copied, not changed in place, so React gets a new value to render. The `!` relies
    // on `marksSoFar` having made an entry for each answer, marked or not; changing only the mark
    // keeps the comment.
    setGiven((before) => new Map(before).set(id, { ...before.get(id)!, ...changes }));
    // A new mark may settle what the message asks for, whereas a changed comment can't, so the
    // message stays then.
    if ('mark' in changes) setMessage(null);
  };

  const save = () => {
    if (grading.state.now.busy) return;
    const unmarked = firstUnmarked(answers, given);
    if (unmarked) {
      const order = asText(asMap(unmarked.question).order);
      setMessage(`প্রশ্ন ${order}-এর নম্বর দেওয়া বাকি (উত্তর না থাকলে ০ দিন)।`);
      // The block gets the focus itself, so a digit key can give the missing mark right away.
      focusAnswer(unmarked.id);
      return;
    }
    const items = itemsToSend(answers, given);
    // A script without own questions gets this far because `firstUnmarked` finds nothing to
    // complain about in it either.
    if (items.length === 0) {
      setMessage('এই খাতায় আপনার ভাগের কোনো প্রশ্ন নেই।');
      return;
    }
    setMessage(null);
    // False when `grading` is for a single script, true otherwise; it is sent along with the
    // marks.
    const next = !grading.isSingle;
    return page.attempt(() =>
      grading.save({
        send: (seconds) => CheckerApi.checkerMarkScript(scriptIdOf(held), { items, seconds, next }),
        hasArrived: (script) => areGiven(items, script),
      }),
    );
  };

  useMarkingKeys((key) => {
    if (key === 'Enter') return save;
    // No answer matches unless a block itself has the focus. Digits typed into a comment field
    // therefore don't become marks.
    const answer = answers.find(({ id }) => id === answerInFocus());
    if (!answer || !isOwn(answer)) return undefined;
    // For steps 1, 2 and 3, key 3 gives 3 and key 4 gives nothing. Key 0 works without a step of
    // its own.
    const mark = key === '0' ? 0 : markSteps(asMap(answer.question))[Number(key) - 1];
    return mark === undefined ? undefined : () => give(answer.id, { mark });
  });

  return (
    <PanelFrame grading={grading} message={message} onSave={save}>
      <Row gap={8} justify="between" align="baseline">
        <Text heading={3} level={2}>
          {asText(asMap(student).label)}
        </Text>
        <Text note whole>{`${asText(asMap(submission).pages_count) || '0'} পাতা`}</Text>
      </Row>
      {asFlag(asMap(submission).is_late) && (
        <Text size={12} color="error">
          দেরিতে জমা
        </Text>
      )}
      {answers.map((answer) => (
        <AnswerBlock
          key={answer.id}
          grading={grading}
          answer={answer}
          given={given.get(answer.id)!}
          onChange={(changes) => give(answer.id, changes)}
        />
      ))}
      <Divider margin={[12, 0]} />
      <Text size={15} weight={700}>
        {sumLine(answers, given)}
      </Text>
    </PanelFrame>
  );
}
