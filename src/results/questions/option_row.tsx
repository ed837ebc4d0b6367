/*
 * Draws one option with its letter, its text and a mark if it was chosen, and passes the outcome
 * to the stylesheet as a data attribute.
 */
import './option_row.css';
import { RichLine } from '../../question_text/rich_text';
import { bn } from '../../util/digits';
import { asFlag, asText, type JsonMap } from '../../util/parse';

/** One option of a question that was answered; its colors tell the outcome. */
export function OptionRow({ option, place }: { option: JsonMap; place: number }) {
  // Chosen and correct give 'right', chosen alone 'wrong', correct alone 'missed'; with neither
  // there is no attribute.
  const chosen = asFlag(option.is_chosen);
  const correct = asFlag(option.is_correct);
  // Places count from 0: place 1 is 'খ'. Past the six letters a number steps in, so place 6 shows
  // 7.
  const letter = 'কখগঘঙচ'[place] ?? bn(place + 1);
  return (
    <div
      className="option-row"
      data-outcome={chosen ? (correct ? 'right' : 'wrong') : correct ? 'missed' : undefined}
    >
      <span role="img" aria-label={correct ? `${letter}, সঠিক উত্তর` : letter}>
        {letter}
      </span>
      <RichLine text={asText(option.text)} size={15} height={1.45} grow />
      {chosen && <small>আমার</small>}
    </div>
  );
}
