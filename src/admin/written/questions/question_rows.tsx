/*
 * Renders the questions in the order given, with a divider before each but the first, and passes
 * the pressed one to the edit or delete step.
 */
import { Pencil, Trash2 } from 'lucide-react';
import { IconButton } from '../../../kit/look/button';
import { Column, Divider, Row } from '../../../kit/look/layout';
import { Text } from '../../../kit/look/text';
import { EachPart } from '../../../kit/page/crash_card';
import { usePage } from '../../../kit/page/page_context';
import { asNum, asText, type RecordMap } from '../../../util/parse';
import type { WrittenSetup } from '../written_setup';
import { deleteQuestion, editQuestion } from './question_actions';

/** The written questions of an exam, each to be changed or deleted. */
export const QuestionRows = (props: { setup: WrittenSetup; questions: readonly RecordMap[] }) => (
  <Column>
    <EachPart>
      {props.questions.map((question, index) => (
        <Column key={question.id}>
          {index > 0 && <Divider />}
          <QuestionRow setup={props.setup} question={question} />
        </Column>
      ))}
    </EachPart>
  </Column>
);

/**
 * The number shown is the stored order, not the place in the list, so gaps and doubles show as
 * they are. Editing takes the whole question, deleting just its id.
 */
function QuestionRow({ setup, question }: { setup: WrittenSetup; question: RecordMap }) {
  const page = usePage();
  return (
    <Row gap={4} padding={[6, 0]}>
      <Column grow gap={2}>
        <Text size={14.5} lines={2}>
          {`${asText(question.order)}. ${asText(question.prompt)}`}
        </Text>
        <Text note>{factsOf(question)}</Text>
      </Column>
      <IconButton
        icon={<Pencil size={20} />}
        label="বদলান"
        onPress={() => editQuestion(page, setup, question)}
      />
      <IconButton
        icon={<Trash2 size={20} />}
        label="মুছুন"
        color="red"
        onPress={() => deleteQuestion(page, setup, question.id)}
      />
    </Row>
  );
}

/**
 * Marks of 5, 3 pages and a model answer give "5 নম্বর · সর্বোচ্চ 3 পাতা · আদর্শ উত্তর আছে". Marks
 * of 0 read like missing ones, and an empty answer adds nothing.
 */
function factsOf({ marks, max_pages, model_answer }: RecordMap): string {
  const worth = asNum(marks) ? `${asNum(marks)} নম্বর` : 'নম্বর বলা নেই';
  const answer = asText(model_answer) && ' · আদর্শ উত্তর আছে';
  return `${worth} · সর্বোচ্চ ${asText(max_pages)} পাতা${answer}`;
}
