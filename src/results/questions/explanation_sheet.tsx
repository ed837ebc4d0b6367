/*
 * Offers a button that opens a sheet with the question, its right answer and the explanation. The
 * sheet is drawn from the item that the button was given and loads nothing itself.
 * `hasExplanation` is for the caller to ask first, because the button does not check.
 */
import './explanation_sheet.css';
import { CircleCheck, Lightbulb } from 'lucide-react';
import { Icon } from '../../kit/look/icon';
import { Column, Row } from '../../kit/look/layout';
import { Text } from '../../kit/look/text';
import { usePage } from '../../kit/page/page_context';
import { RichBody, RichLine } from '../../question_text/rich_text';
import { bn } from '../../util/digits';
import { asFlag, asList, asMap, asText, type JsonMap } from '../../util/parse';
import { QuestionButton } from './question_button';

/**
 * An explanation of spaces alone counts as none, which keeps an empty sheet from being offered.
 */
export const hasExplanation = (item: JsonMap): boolean => asText(item.explanation).trim() !== '';

/** Opens a sheet that tells why a question's answer is the right one. */
export function ExplanationButton({ item }: { item: JsonMap }) {
  // The sheet is opened through the page around the button, so the button has to stand inside one.
  const page = usePage();
  // `void` drops the sheet's result: a promise handed back would keep the button busy until it
  // ended.
  const open = () =>
    void page.sheet(() => <Explanation item={item} />, {
      heights: { least: 0.3, first: 0.6, most: 0.92 },
      label: 'ব্যাখ্যা',
    });
  return (
    <QuestionButton icon={<Lightbulb size={15} />} onPress={open}>
      ব্যাখ্যা
    </QuestionButton>
  );
}

function Explanation({ item }: { item: JsonMap }) {
  // The first option marked correct is the one shown; with none marked, the line for the right
  // answer is left out.
  const correct = asList(item.options)
    .map(asMap)
    .find((option) => asFlag(option.is_correct));
  return (
    <Column padding={[4, 18, 24, 18]} gap={14}>
      <Row gap={8}>
        <Icon of={Lightbulb} size={20} color="gold" />
        <Text color="primary" heading={2} grow>
          ব্যাখ্যা
        </Text>
        <Text note>{`প্রশ্ন ${bn(item.index)}`}</Text>
      </Row>
      <RichLine text={asText(item.stem)} size={15.5} weight={600} height={1.5} />
      {correct && (
        <div className="right-answer">
          <CircleCheck size={18} />
          <RichLine text={`সঠিক উত্তর: ${asText(correct.text)}`} grow />
        </div>
      )}
      <RichBody text={asText(item.explanation)} size={14.5} height={1.65} />
    </Column>
  );
}
