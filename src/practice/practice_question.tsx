/*
 * Draws one question card for both phases of a practice, answering and review. The picks live in
 * the `PracticeSet`: the card listens to the value of its own question and to `closed`, and a tap
 * goes back through `set.pick`, which changes that same value. Once `entry` is there, the options
 * carry their outcome marks, and the explanation and the caller's buttons follow below them.
 */
import './practice_question.css';
import { History } from 'lucide-react';
import type { ReactNode } from 'react';
import { Row } from '../kit/look/layout';
import { Pill } from '../kit/look/pill';
import { useValue } from '../kit/look/use_value';
import { RichLine } from '../question_text/rich_text';
import { asId, asList, asMap, asText, type JsonMap, type RecordMap } from '../util/parse';
import { Explanation } from '../widgets/questions/explanation';
import { OptionButton } from '../widgets/questions/option_button';
import { OutcomeMark, outcomeOf } from '../widgets/questions/outcome';
import type { PracticeSet } from './practice_set';

interface Props {
  question: RecordMap;
  set: PracticeSet;
  /** The review of this question; none while the practice runs. */
  entry: JsonMap | undefined;
  /** Buttons for the question, which stand there in the review. */
  children: ReactNode;
}

/** A question to answer; in the review also with its right answer and the reason. */
export function PracticeQuestion({ question, set, entry, children }: Props) {
  const { id, index, stem, options, source_year, source_exam } = question;
  // The set creates these values in its constructor, one for each of its questions, so `question`
  // has to come from `set.questions`. For another id there would be nothing to listen to.
  const picked = useValue(set.picked(id));
  const closed = useValue(set.closed);
  return (
    <>
      <Row gap={10} align="start">
        <span className="practice-number">{asText(index)}</span>
        <RichLine text={asText(stem)} size={16} weight={700} height={1.45} grow />
      </Row>
      {asText(source_year) && (
        <Row>
          <Pill icon={<History size={14} />}>
            {`বিগত: ${asText(source_exam)} ${asText(source_year)}`}
          </Pill>
        </Row>
      )}
      <div className="practice-options">
        {asList(options).map((item, place) => {
          const option = asMap(item);
          const optionId = asId(option.id);
          // The null check matters: an unanswered question has a `picked` of null, and without the
          // check an option lacking a usable id would look chosen. Such an option gets no
          // `onPress` either.
          const isPicked = optionId !== null && optionId === picked;
          // Until the review arrives `entry` is undefined, so there is no right id to compare with
          // yet.
          const outcome = outcomeOf(optionId, entry?.correct_option_id, picked);
          return (
            <OptionButton
              // biome-ignore lint/suspicious/noArrayIndexKey: options stay in their places
              key={place}
              text={asText(option.text)}
              chosen={isPicked}
              onPress={closed || optionId === null ? undefined : () => set.pick(id, optionId)}
              data-outcome={outcome}
            >
              {outcome && <OutcomeMark of={outcome} />}
            </OptionButton>
          );
        })}
      </div>
      {entry && (
        <>
          <Explanation text={entry.explanation} />
          <Row wrap margin={[-4, -12, -8, -12]}>
            {children}
          </Row>
        </>
      )}
    </>
  );
}
