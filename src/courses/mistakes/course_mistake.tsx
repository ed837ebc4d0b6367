import { Check, X } from 'lucide-react';
import { Icon } from '../../kit/look/icon';
import { Column, Row } from '../../kit/look/layout';
import { Pill } from '../../kit/look/pill';
import { Text } from '../../kit/look/text';
import { RichBody, RichLine } from '../../question_text/rich_text';
import { asFlag, asId, asList, asMap, asText, type JsonMap } from '../../util/parse';
import { Explanation } from '../../widgets/questions/explanation';

/** A question with the right answer, and the student's where there was one. */
export function CourseMistake({ item }: { item: JsonMap }) {
  const right = asId(item.correct_option_id);
  const chosen = asId(item.chosen_option_id);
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
          const known = asId(id);
          const mark =
            known === null ? null : known === right ? RIGHT : known === chosen ? WRONG : null;
          return (
            // biome-ignore lint/suspicious/noArrayIndexKey: options stay in their places
            <Row key={at} gap={6} align="start">
              <RichLine
                text={`${LETTERS[at % LETTERS.length]}) ${asText(text)}`}
                size={13}
                height={1.65}
                weight={mark?.weight}
                color={mark?.color}
              />
              {mark && <Icon of={mark.icon} size={18} color={mark.color} />}
            </Row>
          );
        })}
      </Column>
      <Explanation text={item.explanation} size={13} height={1.65} />
    </>
  );
}

const LETTERS = [...'কখগঘঙচ'];

const RIGHT = { icon: Check, color: 'teal', weight: 700 } as const;
const WRONG = { icon: X, color: 'error', weight: undefined } as const;
