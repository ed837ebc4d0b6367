/*
 * Shows one question from an exam with its options, each marked by comparing its id with the
 * correct and the chosen one. The tag on top comes from the blank flag alone, not from that
 * comparison. The explanation closes the item.
 */
import { Column, Row } from '../../kit/look/layout';
import { Pill } from '../../kit/look/pill';
import { Text } from '../../kit/look/text';
import { RichBody, RichLine } from '../../question_text/rich_text';
import { asFlag, asList, asMap, asText, type JsonMap } from '../../util/parse';
import { Explanation } from '../../widgets/questions/explanation';
import { OutcomeMark, outcomeOf } from '../../widgets/questions/outcome';

/** A question with the right answer, and the student's where there was one. */
export function CourseMistake({ item }: { item: JsonMap }) {
  return (
    <>
      <Row gap={8}>
        {asFlag(item.is_blank) ? <Pill color="grey">উত্তরহীন</Pill> : <Pill color="error">ভুল</Pill>}
        <Text note lines={1}>
          {asText(item.exam_title)}
        </Text>
      </Row>
      <RichBody text={asText(item.stem)} size={14} height={1.65} />
      <Column gap={4}>
        {asList(item.options).map((option, at) => {
          const { id, text } = asMap(option);
          const outcome = outcomeOf(id, item.correct_option_id, item.chosen_option_id);
          // An option without an outcome gets neither colour nor mark. The right one is teal and
          // bold, and any other outcome takes the error colour.
          const color = outcome && (outcome === 'right' ? 'teal' : 'error');
          return (
            // biome-ignore lint/suspicious/noArrayIndexKey: options stay in their places
            <Row key={at} gap={6} align="start">
              <RichLine
                text={`${LETTERS[at % LETTERS.length]}) ${asText(text)}`}
                size={13}
                height={1.65}
                weight={outcome === 'right' ? 700 : undefined}
                color={color}
              />
              {outcome && (
                <Text color={color} whole>
                  <OutcomeMark of={outcome} size={18} />
                </Text>
              )}
            </Row>
          );
        })}
      </Column>
      <Explanation text={item.explanation} size={13} height={1.65} />
    </>
  );
}

/**
 * Spreading the string gives six single letters. The index wraps round, so a seventh option (6 % 6
 * = 0) starts again at the first letter instead of showing undefined.
 */
const LETTERS = [...'কখগঘঙচ'];
