/*
 * Draws one exam's mistakes as a card that folds open. The title counts the questions that pass
 * the filter, and the list below shows those same questions, because both use one test built on
 * `isWanted`. The retest button is handed to the fold apart from its content.
 */
import { GraduationCap, ListChecks, RotateCcw } from 'lucide-react';
import { Button } from '../kit/look/button';
import { Fold } from '../kit/look/fold';
import { IconSquare } from '../kit/look/icon_square';
import { Card, Column, Divider, Row } from '../kit/look/layout';
import { Pill } from '../kit/look/pill';
import { Text } from '../kit/look/text';
import { RichLine } from '../question_text/rich_text';
import { bn } from '../util/digits';
import { asId, asText, type JsonMap } from '../util/parse';
import { CardList } from '../widgets/questions/card_list';
import { Explanation } from '../widgets/questions/explanation';
import { type Group, isBlank, isWanted, type Mistakes } from './mistake_book';
import { Options } from './options';

interface Props {
  group: Group;
  filter: Mistakes;
  onRetest: () => unknown;
}

/** The mistakes of one exam. They open below its name. */
export function MistakeGroup({ group, filter, onRetest }: Props) {
  // The title gets the questions already filtered, while `CardList` gets all of them together with
  // the test.
  const isShown = (question: JsonMap) => isWanted(question, filter);
  return (
    <Card padding={[6, 12, 12, 12]}>
      <Fold
        long
        title={<Title group={group} questions={group.questions.filter(isShown)} />}
        always={
          <Button kind="outlined" small icon={<RotateCcw size={16} />} onPress={onRetest}>
            এই পরীক্ষার ভুল দিয়ে পরীক্ষা
          </Button>
        }
      >
        <Divider margin={[10, 0, 12, 0]} />
        <CardList questions={group.questions} filter={{ isWanted: isShown }} first={1}>
          {(question) => <Mistake question={question} />}
        </CardList>
      </Fold>
    </Card>
  );
}

/**
 * Counts only what it is given. Of five questions with two blank, "all" shows 3 wrong and 2 blank;
 * "wrong" passes three on, so blank is 0 and its pill is left out.
 */
function Title(props: { group: Group; questions: JsonMap[] }) {
  const { examEventId, title, date } = props.group;
  const { questions } = props;
  const blank = questions.filter(isBlank).length;
  const wrong = questions.length - blank;
  // The comparison `> 0` matters, since React would print a bare 0. An empty date draws nothing.
  return (
    <Row gap={12} align="start">
      <IconSquare icon={examEventId === null ? GraduationCap : ListChecks} color="brand" />
      <Column gap={5} grow>
        <Text size={15.5} weight={700} height={1.4} lines={2}>
          {title}
        </Text>
        <Row gap={6} wrap>
          {wrong > 0 && <Pill color="error">{`ভুল ${bn(wrong)}`}</Pill>}
          {blank > 0 && <Pill color="grey">{`খালি ${bn(blank)}`}</Pill>}
          {date && <Pill color="grey">{date}</Pill>}
        </Row>
      </Column>
    </Row>
  );
}

/**
 * The pill follows the question's own blank flag, not whether an option was chosen; the chosen one
 * is only passed on to `Options`.
 */
function Mistake({ question }: { question: JsonMap }) {
  return (
    <>
      <Row>
        {isBlank(question) ? (
          <Pill color="grey">দাগানো হয়নি</Pill>
        ) : (
          <Pill color="error">ভুল উত্তর</Pill>
        )}
      </Row>
      <RichLine text={asText(question.stem)} size={15.5} weight={700} height={1.45} />
      <Options question={question} chosen={asId(question.chosen_option_id)} color="teal" />
      <Explanation text={question.explanation} size={13.5} height={1.45} />
    </>
  );
}
