/*
 * Shows a student the answered questions of one exam, each with its explanation, bookmark and
 * feedback. The title, questions and votes arrive as one loaded value, and the page body waits for
 * it; bookmarks load separately and don't hold it up. The chosen outcome lives in the screen,
 * because the head sets it and the card list filters by it. A button to the written part appears
 * only if the exam has one.
 */
import { NotebookPen } from 'lucide-react';
import { useEffect, useState } from 'react';
import { AppTrace } from '../api/app_trace';
import { ExamApi } from '../api/exam_calls';
import { PracticeApi } from '../api/practice_calls';
import { Button } from '../kit/look/button';
import { Divider, ResponsiveCenter, Row } from '../kit/look/layout';
import { Text } from '../kit/look/text';
import { Loaded, useLoad } from '../kit/page/load';
import { Page } from '../kit/page/page';
import type { SavedArgs } from '../resume/resumable';
import { asId, asMap, asText, type JsonMap } from '../util/parse';
import { openWrittenExam } from '../widgets/exams/open_written_exam';
import { CardList } from '../widgets/questions/card_list';
import { AnswerSheetHead, hasOutcome, type Outcome } from './answer_sheet_head';
import { AnsweredQuestion } from './questions/answered_question';
import { BookmarkButton } from './questions/bookmark_button';
import { ExplanationButton, hasExplanation } from './questions/explanation_sheet';
import { QuestionFeedbackBar } from './questions/question_feedback_bar';
import { readQuestions } from './questions/solved_questions';
import { useWrittenPart } from './written_part';

interface Props {
  examEventId: number;
}

/** A student's own paper: what was chosen, what was right, and why. */
export function AnswerScriptScreen({ examEventId }: Props) {
  const [outcome, setOutcome] = useState<Outcome>('ALL');
  const sheet = useLoad(
    async () => {
      const reply = await ExamApi.examAnswerScript(examEventId);
      // The title is joined to what `readQuestions` gives, so the head and the cards are drawn
      // from one value and can't be out of step.
      return { title: asText(reply.title), ...(await readQuestions(reply, 'question_id')) };
    },
    [examEventId],
    { again: 'never' },
  );
  const bookmarks = useLoad(() => PracticeApi.bookmarkIds(), [], { again: 'never' });
  // Without loaded bookmarks, each question counts as not kept. A card may therefore be drawn with
  // `wasKept` false and get true later, when the ids are there.
  const isKept = ({ question_id }: JsonMap) => bookmarks.value?.includes(question_id) ?? false;
  const hasWritten = useWrittenPart(examEventId);
  // The empty list makes this run once per mount, not again for another `examEventId`. What
  // `enter` returns is handed to React as the cleanup.
  useEffect(() => AppTrace.enter('AnswerScriptScreen'), []);
  return (
    <Page title="উত্তরপত্র" fill>
      <Loaded of={sheet} retry={false}>
        {({ title, questions, votes }) => (
          <>
            {hasWritten && (
              <ResponsiveCenter maxWidth={760} padding={12}>
                <Button
                  kind="outlined"
                  icon={<NotebookPen size={18} />}
                  onPress={() => openWrittenExam(examEventId)}
                >
                  লিখিত অংশ — খাতা, শিক্ষকের দাগ ও নম্বর
                </Button>
              </ResponsiveCenter>
            )}
            <AnswerSheetHead
              title={title}
              questions={questions}
              outcome={outcome}
              onChoose={setOutcome}
            />
            <ResponsiveCenter maxWidth={760} padding={[12, 12, 2, 12]}>
              <CardList
                questions={questions}
                filter={{
                  by: outcome,
                  // This function is new on each render, while `by` changes only when another
                  // outcome is chosen.
                  isWanted: (item) => hasOutcome(item, outcome),
                  nothing: 'এই ভাগে কোনো প্রশ্ন নেই',
                }}
              >
                {(item) => (
                  <AnswerCard
                    item={item}
                    examEventId={examEventId}
                    votes={votes}
                    wasKept={isKept(item)}
                  />
                )}
              </CardList>
            </ResponsiveCenter>
          </>
        )}
      </Loaded>
    </Page>
  );
}

// These two belong together: what is saved under `id` here is read back under `id` below. An exam
// 42 is saved as `{ id: 42 }` and comes back as `examEventId` 42. Renaming the key in one place
// only would break resuming.
AnswerScriptScreen.resumeAs = ({ examEventId }: Props) => ({ id: examEventId });
AnswerScriptScreen.resumeFrom = (saved: SavedArgs): Props => ({ examEventId: saved.int('id') });

/**
 * One question with what belongs to it. `votes` holds the votes of the whole sheet, and the card
 * picks out its own by question id.
 */
function AnswerCard(props: Props & { item: JsonMap; votes: JsonMap; wasKept: boolean }) {
  const { item, examEventId, votes, wasKept } = props;
  // Without a usable id the question and its explanation are still shown, but the bookmark button
  // and the feedback bar are left out, since both need an id to refer to.
  const questionId = asId(item.question_id);
  return (
    <>
      <AnsweredQuestion item={item} />
      <Divider />
      <Row gap={8}>
        {hasExplanation(item) && <ExplanationButton item={item} />}
        <Text note lines={1} grow>
          {asText(item.topic) && `• ${asText(item.topic)}`}
        </Text>
        {questionId !== null && <BookmarkButton questionId={questionId} wasKept={wasKept} />}
      </Row>
      {questionId !== null && (
        <QuestionFeedbackBar
          questionId={questionId}
          examEventId={examEventId}
          votes={asMap(votes[questionId])}
          screen="answer_script"
        />
      )}
    </>
  );
}
