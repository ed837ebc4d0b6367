/*
 * Lays out the question part of an exam's setup: two buttons that add, then either the rows with
 * their total or a line for the empty case. The questions are taken out of the loaded record at
 * each render, so the list keeps no copy of its own.
 */
import { ListPlus, Plus } from 'lucide-react';
import { Button } from '../../../kit/look/button';
import { Empty } from '../../../kit/look/empty';
import { Row } from '../../../kit/look/layout';
import type { Load } from '../../../kit/page/load';
import { usePage } from '../../../kit/page/page_context';
import type { JsonMap } from '../../../util/parse';
import { questionsIn } from '../setup_record';
import type { WrittenSetup } from '../written_setup';
import { addMany } from './many_actions';
import { editQuestion } from './question_actions';
import { QuestionRows } from './question_rows';
import { TotalMarksRow } from './total_marks_row';

interface Props {
  setup: WrittenSetup;
  /**
   * Handed on whole to the total's row, whose form works on the load itself and not just on its
   * questions.
   */
  load: Load<JsonMap>;
  /** Shown in place of an empty list. */
  none: string;
}

/** An exam's written questions and total marks, below the buttons that add more. */
export function QuestionList({ setup, load, none }: Props) {
  const page = usePage();
  // The buttons don't depend on this list, so they stand even while the load has no value.
  const questions = questionsIn(load.value ?? null);
  return (
    <>
      <Row gap={8} wrap>
        <Button
          kind="outlined"
          fit
          icon={<ListPlus size={20} />}
          onPress={() => addMany(page, setup)}
        >
          একসাথে যোগ
        </Button>
        <Button fit icon={<Plus size={20} />} onPress={() => editQuestion(page, setup)}>
          প্রশ্ন যোগ
        </Button>
      </Row>
      {questions.length > 0 ? (
        <>
          <QuestionRows setup={setup} questions={questions} />
          <TotalMarksRow setup={setup} load={load} questions={questions} />
        </>
      ) : (
        <Empty small>{none}</Empty>
      )}
    </>
  );
}
