/*
 * Shows one answer's question and collects a mark, quick comments and a free comment for it. The
 * entries start from what the record already holds and live in `useEnteredMarks`; buttons, fields
 * and keys all change them through `enter`. `save` turns them into one request and passes it to
 * `grading.save`, along with a check that tells whether a script already has the mark and comment.
 * While `grading` is busy, neither entering nor saving does anything.
 */
import { CheckerApi } from '../../api/checker_calls';
import { MultiChips } from '../../kit/fields/chips';
import { TextField } from '../../kit/fields/text_field';
import { showSnack } from '../../kit/layers/messenger';
import { Fold } from '../../kit/look/fold';
import { Column, Divider, Row } from '../../kit/look/layout';
import { Text } from '../../kit/look/text';
import { usePage } from '../../kit/page/page_context';
import { asFlag, asId, asList, asMap, asNum, asText, type JsonMap } from '../../util/parse';
import { useEnteredMarks } from '../grading/entered_marks';
import { useMarkingKeys } from '../grading/marking_keys';
import type { ModeProps } from '../grading/mode_view';
import { MarkButtons } from './mark_buttons';
import { markSteps } from './mark_steps';
import { PanelFrame } from './panel_frame';
import { areGiven } from './question_marks';

/**
 * The text serves as the value as well as the label, so the wording itself is what goes out in
 * `chips`. A reworded entry is a different value from the one in marks that were given before.
 */
const QUICK_COMMENTS = [
  'উপসংহার নেই',
  'তথ্যে ভুল',
  'হাতের লেখা সুন্দর',
  'অপ্রাসঙ্গিক লেখা',
  'বানানে ভুল বেশি',
  'গোছানো উপস্থাপন',
].map((comment) => ({ value: comment, label: comment }));

/** What one answer was asked, and what the teacher gives for it. */
export function AnswerPanel({ grading, held }: ModeProps) {
  const page = usePage();
  const { record } = held;
  const question = asMap(record.question);
  // An answer that already has a mark opens with it, while one without stays at null, which `save`
  // refuses.
  const [entered, setEntered] = useEnteredMarks(held, () => ({
    mark: asNum(record.awarded),
    comment: asText(record.comment),
    chips: asList(record.chips).map(asText),
  }));
  const { mark, comment, chips } = entered;
  const enter = (changes: Partial<typeof entered>) => {
    // What is changed while it is being sent would be lost with the item.
    if (!grading.state.now.busy) setEntered((before) => ({ ...before, ...changes }));
  };

  const save = () => {
    if (grading.state.now.busy) return;
    // The test is for null and not for falsiness, because 0 is a valid mark.
    if (mark === null) return void showSnack('আগে নম্বর বেছে নিন।');
    const { questionId } = grading;
    const id = asId(record.id) ?? 0;
    // Built once, before sending, so that the request and the arrival check use the same trimmed
    // comment. `areGiven` compares exactly, and an untrimmed copy would not match what was sent.
    const given = { marks: mark, comment: comment.trim(), chips, questionId };
    return page.attempt(() =>
      grading.save({
        // The seconds are supplied by `grading.save` when it calls this; the panel does not
        // measure time.
        send: (seconds) => CheckerApi.checkerMark(id, { ...given, seconds }),
        // `areGiven` looks marks up by answer id, so `answer_id` is added for the check alone.
        hasArrived: (script) => areGiven([{ ...given, answer_id: id }], script),
      }),
    );
  };

  useMarkingKeys((key) => {
    if (key === 'Enter') return save;
    // Key 1 stands for the first step: with steps 0.5, 1 and 1.5, key 2 gives 1. Key 0 gives zero
    // even when no button offers it. A key past the last step, or one that is no number, finds
    // nothing, and undefined is returned in place of an action.
    const given = key === '0' ? 0 : markSteps(question)[Number(key) - 1];
    return given === undefined ? undefined : () => enter({ mark: given });
  });

  return (
    <PanelFrame grading={grading} onSave={save}>
      <Column gap={12}>
        <About record={record} question={question} />
        <Divider />
        <Text note>নম্বর</Text>
        <MarkButtons
          grading={grading}
          question={question}
          mark={mark}
          onChange={(given) => enter({ mark: given })}
        />
        <Text note>দ্রুত মন্তব্য</Text>
        <MultiChips
          label="দ্রুত মন্তব্য"
          choices={QUICK_COMMENTS}
          values={chips}
          onChange={(chosen) => enter({ chips: chosen })}
        />
        <TextField
          label="মন্তব্য (ঐচ্ছিক)"
          value={comment}
          onChange={(text) => enter({ comment: text })}
          lines={[1, 3]}
          enterKeyHint="enter"
        />
      </Column>
    </PanelFrame>
  );
}

/** What was asked, and what a good answer holds. */
function About({ record, question }: { record: JsonMap; question: JsonMap }) {
  // Without a model answer the fold is left out, and so is the rubric when it has no points. A
  // point's marks stand in brackets unless they are null, so a point worth 0 still shows its 0.
  const model = asText(question.model_answer);
  const points = asList(question.rubric_points).map(asMap);
  return (
    <>
      <Row gap={8} justify="between" align="baseline">
        <Text heading={3} level={2}>
          {`প্রশ্ন ${asText(question.order)} · ${asText(question.marks_max)} নম্বর`}
        </Text>
        <Text note>{asText(asMap(record.student).label)}</Text>
      </Row>
      {asFlag(record.is_late) && (
        <Text size={13} color="error">
          ⏰ দেরিতে জমা
        </Text>
      )}
      <Text>{asText(question.prompt)}</Text>
      {model && (
        <Fold title="আদর্শ উত্তর">
          <Text>{model}</Text>
        </Fold>
      )}
      {points.length > 0 && (
        <Column gap={2}>
          <Text note>রুব্রিক</Text>
          <Text>
            {points
              .map(
                ({ text, marks }) =>
                  `• ${asText(text)}${marks == null ? '' : ` (${asText(marks)})`}`,
              )
              .join('\n')}
          </Text>
        </Column>
      )}
    </>
  );
}
