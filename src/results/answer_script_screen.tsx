import { Heart } from 'lucide-react';
import { useEffect, useState } from 'react';
import { Api } from '../api/api';
import { AppTrace } from '../api/app_trace';
import { Divider, ResponsiveCenter, Row } from '../kit/layout';
import { Loaded, useLoad } from '../kit/load';
import { showSnack } from '../kit/messenger';
import { Page } from '../kit/page';
import { usePage } from '../kit/page_context';
import { Text } from '../kit/text';
import type { SavedArgs } from '../trail/resumable';
import { asMap, asText, type JsonMap } from '../util/parse';
import { AnswerSheetHead, type Outcome } from './answer_sheet_head';
import { AnsweredQuestion } from './answered_question';
import { CardList } from './card_list';
import { ExplanationButton, hasExplanation } from './explanation_sheet';
import { QuestionButton } from './question_button';
import { QuestionFeedbackBar } from './question_feedback_bar';
import { readQuestions } from './solved_questions';
import { useBookmarks } from './use_bookmarks';

interface Props {
  examEventId: number;
}

/** A student's own paper: what was chosen, what was right, and why. */
export function AnswerScriptScreen({ examEventId }: Props) {
  const [outcome, setOutcome] = useState<Outcome>('ALL');
  const bookmarks = useBookmarks();
  const sheet = useLoad(async () => {
    const reply = await Api.I.examAnswerScript(examEventId);
    return { title: asText(reply.title), ...(await readQuestions(reply, 'question_id')) };
  });
  useEffect(() => AppTrace.enter('AnswerScriptScreen'), []);
  const { state } = sheet;
  return (
    <Page
      title="উত্তরপত্র"
      head={
        state.is === 'loaded' && (
          <AnswerSheetHead {...state.value} outcome={outcome} onChoose={setOutcome} />
        )
      }
      fill
    >
      <Loaded of={sheet} retry={false}>
        {({ questions, votes }) => (
          <ResponsiveCenter maxWidth={760} padding={[14, 12]}>
            <CardList
              questions={questions}
              filter={{
                by: outcome,
                isWanted: ({ status }) => outcome === 'ALL' || status === outcome,
                nothing: 'এই ভাগে কোনো প্রশ্ন নেই',
              }}
            >
              {(item) => (
                <AnswerCard
                  item={item}
                  examEventId={examEventId}
                  votes={votes}
                  isSaved={bookmarks.has(item.question_id)}
                  onSave={bookmarks.toggle}
                />
              )}
            </CardList>
          </ResponsiveCenter>
        )}
      </Loaded>
    </Page>
  );
}
