/*
 * Loads the solved questions of an exam and shows them as a searchable list of cards. The loader
 * either hands over the reply with its questions and votes, or gives the page up to the written
 * exam. What is typed in the search box lives in the screen's state and reaches CardList as a
 * filter, so searching loads nothing again. Each card is drawn by Solution, which passes its
 * choices on to Option.
 */
import './solutions_screen.css';
import { Lightbulb, Lock } from 'lucide-react';
import { useState } from 'react';
import { ExamApi } from '../api/exam_calls';
import { SearchBox } from '../kit/fields/search_box';
import { Fold } from '../kit/look/fold';
import { Column, ResponsiveCenter, Row } from '../kit/look/layout';
import { Text } from '../kit/look/text';
import { Loaded, useLoad } from '../kit/page/load';
import { Page } from '../kit/page/page';
import { usePage } from '../kit/page/page_context';
import { RichBody, RichLine } from '../question_text/rich_text';
import type { SavedArgs } from '../resume/resumable';
import { bn } from '../util/digits';
import { asFlag, asId, asList, asMap, asText, type JsonMap } from '../util/parse';
import { becomeWrittenExam } from '../widgets/exams/open_written_exam';
import { CardList } from '../widgets/questions/card_list';
import { OutcomeMark } from '../widgets/questions/outcome';
import { QuestionFeedbackBar } from './questions/question_feedback_bar';
import { readQuestions } from './questions/solved_questions';

/**
 * The title is optional because the screen can also be opened or resumed without one; the page
 * then shows a general title and Head names the exam.
 */
interface Props {
  examEventId: number;
  title?: string | null;
}

/** Every question of an exam with its right answer and the reason, also for who did not sit it. */
export function SolutionsScreen({ examEventId, title }: Props) {
  const [query, setQuery] = useState('');
  const page = usePage();
  const solutions = useLoad(
    async () => {
      // Whether the exam is only written is known from this reply alone, so the check has to come
      // before the questions are read.
      const reply = await ExamApi.examSolutions(examEventId);
      if (asFlag(reply.written_only)) {
        becomeWrittenExam(page, examEventId, title);
        // This promise never settles. The load therefore stays pending while the written exam
        // takes over, and no empty list or error is drawn in between. Its type, never, keeps the
        // loaded value's type free of an undefined case.
        return new Promise<never>(() => {});
      }
      // The spread adds the questions and votes that the render function below takes apart.
      return { reply, ...(await readQuestions(reply, 'id')) };
    },
    [examEventId, title, page],
    { again: 'never' },
  );
  return (
    <Page title={title ?? 'ব্যাখ্যাসহ সমাধান'} fill>
      <Loaded of={solutions} retry={false} icon={<Lock size={40} />}>
        {({ reply, questions, votes }) => (
          <>
            <Head reply={reply} questions={questions} title={title ?? ''} />
            <div className="solutions-search">
              <ResponsiveCenter maxWidth={720} padding={[8, 12, 10, 12]}>
                <SearchBox hint="প্রশ্ন বা ব্যাখ্যায় খোঁজো" onChange={setQuery} />
              </ResponsiveCenter>
            </div>
            <ResponsiveCenter maxWidth={720} padding={[14, 12, 2, 12]}>
              <CardList
                questions={questions}
                filter={{
                  by: query,
                  // The function closes over the current query, and the same query is given as
                  // "by" beside it.
                  isWanted: (question) => matches(question, query),
                  nothing: 'কিছু পাওয়া যায়নি',
                }}
              >
                {(question) => (
                  <Solution question={question} examEventId={examEventId} votes={votes} />
                )}
              </CardList>
            </ResponsiveCenter>
          </>
        )}
      </Loaded>
    </Page>
  );
}

// What is written here must match what resumeFrom reads: examEventId travels under the name id,
// and the title under its own.
SolutionsScreen.resumeAs = ({ examEventId, title }: Props) => ({ id: examEventId, title });
// A missing title comes back as null, which Props allows and the screen treats like no title at
// all.
SolutionsScreen.resumeFrom = (saved: SavedArgs): Props => ({
  examEventId: saved.int('id'),
  title: saved.text('title', null),
});

/** Which exam it is, unless the page's title says so right above. */
function Head(props: { reply: JsonMap; questions: readonly JsonMap[]; title: string }) {
  // An empty exam title is contained in any string, so it draws no heading. With "Physics 1 —
  // সমাধান" above, "Physics 1" is left out here; with no page title it is shown.
  const exam = asText(props.reply.title);
  // The server's count wins over the length of the list; the length only stands in when the count
  // is null or missing.
  const count = bn(props.reply.questions_count ?? props.questions.length);
  return (
    <header className="solutions-head">
      <ResponsiveCenter maxWidth={720} padding={[10, 12, 0, 12]}>
        <Column gap={6}>
          {!props.title.includes(exam) && <Text heading={2}>{exam}</Text>}
          <Text size={13.5} height={1.5}>
            {`${count} টি প্রশ্নের সঠিক উত্তর ও ব্যাখ্যা — পরীক্ষা না দিয়েও পড়তে পারেন।`}
          </Text>
        </Column>
      </ResponsiveCenter>
    </header>
  );
}

/**
 * Looks in the question and its explanation, not in the options. A query of blanks keeps every
 * question.
 */
function matches({ stem, explanation }: JsonMap, query: string): boolean {
  if (!query.trim()) return true;
  // Both sides go through plain, or the same word could miss itself: ো may be stored as one
  // character or as ে followed by া, and normalize brings both to one form.
  return plain(`${asText(stem)} ${asText(explanation)}`).includes(plain(query));
}

/** A text as the search compares it: some Bengali letters can be typed in two ways. */
const plain = (text: string) => text.normalize().toLowerCase();

/**
 * A blank explanation is trimmed to nothing and gets no fold. Without a usable id there is no
 * feedback bar, as both the votes and the bar are keyed by it. Letters come from the option's
 * place modulo six, so the option at place 6, the seventh, is ক again.
 */
function Solution(props: { question: JsonMap; examEventId: number; votes: JsonMap }) {
  const { index, stem, options, explanation } = props.question;
  const id = asId(props.question.id);
  const reason = asText(explanation).trim();
  return (
    <>
      <Row gap={10} align="start">
        <span className="solution-number">{bn(index)}</span>
        <RichLine text={asText(stem)} size={14.5} weight={700} height={1.45} grow />
      </Row>
      <Column gap={7}>
        {asList(options).map((option, place) => (
          // biome-ignore lint/suspicious/noArrayIndexKey: options stay in their places
          <Option key={place} option={asMap(option)} letter={'কখগঘঙচ'[place % 6]!} />
        ))}
      </Column>
      {reason && (
        <Fold title="ব্যাখ্যা" icon={<Lightbulb size={18} />}>
          <div className="solution-reason">
            <RichBody text={reason} size={13} height={1.6} color="nav" />
          </div>
        </Fold>
      )}
      {id !== null && (
        <QuestionFeedbackBar
          questionId={id}
          examEventId={props.examEventId}
          votes={asMap(props.votes[id])}
          screen="solutions"
        />
      )}
    </>
  );
}

/**
 * A correct option is marked three ways from one flag: the data attribute, the bold weight and the
 * mark at the end.
 */
function Option({ option, letter }: { option: JsonMap; letter: string }) {
  const isCorrect = asFlag(option.is_correct);
  return (
    <div className="solution-option" data-correct={isCorrect || undefined}>
      <span>{`${letter})`}</span>
      <RichLine
        text={asText(option.text)}
        size={13.5}
        height={1.35}
        weight={isCorrect ? 700 : 400}
        grow
      />
      {isCorrect && <OutcomeMark of="right" size={18} />}
    </div>
  );
}
