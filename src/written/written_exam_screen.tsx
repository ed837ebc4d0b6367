/*
 * Takes a student through one written exam: a spinner or an error until there is a record, then
 * the start card, then the full page with clock, paper, photos and result. The exam, its photos
 * and the end of the writing are made together by `sit`, and the parts below receive these same
 * objects. Data flows one way: a load or a step renews `exam.record`, and whoever reads it through
 * `useValue` draws again. The record's `canUpload` decides whether the clock and the bar for
 * handing in are there.
 */
import { CircleAlert, ClockAlert, Hourglass } from 'lucide-react';
import { useEffect, useRef, useState } from 'react';
import { Api } from '../api/api';
import { AppTrace } from '../api/app_trace';
import { onClockSet } from '../device/steady_clock';
import { showSnack } from '../kit/layers/messenger';
import { Button, Spinner } from '../kit/look/button';
import { Empty } from '../kit/look/empty';
import { Icon } from '../kit/look/icon';
import { Card, Column, ResponsiveCenter, Row } from '../kit/look/layout';
import { Text } from '../kit/look/text';
import { useValue } from '../kit/look/use_value';
import { useAgain, useReturn } from '../kit/page/comeback';
import { Cards } from '../kit/page/crash_card';
import type { PageRoute } from '../kit/page/navigator';
import { Page } from '../kit/page/page';
import { usePage } from '../kit/page/page_context';
import { useWork } from '../kit/page/unsaved';
import type { SavedArgs } from '../resume/resumable';
import { asText } from '../util/parse';
import { waitingFor } from '../util/waiting';
import { openQuestionPaper } from '../widgets/question_paper/open_question_paper';
import { ClockBar } from './clock/clock_bar';
import { WritingEnd } from './clock/writing_end';
import { ExamHead } from './exam_head';
import { AnswerKeyCard } from './paper/answer_key_card';
import { PaperBar } from './paper/paper_bar';
import { PaperCard } from './paper/paper_card';
import { isWriting, notePhotoTime } from './photo_time';
import { type AnswerPhotos, answerPhotos } from './photos/answer_photos';
import { QuestionCards } from './photos/question_cards';
import { ScriptCard } from './photos/script_card';
import { useUploading } from './photos/use_uploading';
import { RefusedCard, WaitingCard } from './photos/waiting_card';
import { ResultCard } from './result/result_card';
import { StartCard } from './start_card';
import { SubmitBar } from './submit_bar';
import { WrittenExam } from './written_exam';
import type { WrittenRecord } from './written_record';

interface Props {
  id: number;
  title?: string | null;
}

const UNTITLED = 'লিখিত পরীক্ষা';

/** A student's page for what is written on paper in one exam, from its start to its marks. */
export function WrittenExamScreen({ id, title }: Props) {
  const page = usePage();
  // The initializer runs for the first render only, so the three objects live as long as this
  // screen. A changed `id` would not rebuild them: another exam needs a screen of its own.
  const [{ exam, photos, end }] = useState(() => sit(id, page));
  const record = useValue(exam.record);
  const error = useValue(exam.error);
  const busy = useValue(exam.busy);
  // Lost photos are looked for only once the waiting load has resolved, so the order of the two
  // matters.
  useEffect(() => {
    AppTrace.enter('WrittenExamScreen');
    const waits = new AbortController();
    void waitingFor(waits.signal, exam.load).then(photos.recoverLostPhotos);
    // The browser would hold the same request back for one that hangs when the page is opened again.
    return () => waits.abort();
  }, [exam, photos]);
  // Loads only if the last attempt left an error. `exam.error.now` is read when the event comes,
  // not when the effect ran, so the listener needn't be replaced each time the error changes.
  useEffect(() => {
    const loadAgain = () => void (exam.error.now !== null && exam.load());
    window.addEventListener('online', loadAgain);
    return () => window.removeEventListener('online', loadAgain);
  }, [exam]);
  // The record's `ahead` is the backend's time minus the steady clock's. Once that clock is set
  // anew the old difference no longer holds, and the clock bar would count from a wrong time, so
  // the record is fetched again.
  useEffect(() => onClockSet(() => void exam.load()), [exam]);
  // Noted anew with each record, since `isSat` below asks the same module by id and has no record
  // at hand.
  useEffect(() => {
    if (record) notePhotoTime(id, record);
  }, [id, record]);
  // Where the session ends, the sign-in page stands above the exam. After it the photos go on.
  useWork(!record || record.canUpload);
  // The token that the exam last worked with, in a ref because a change to it needs no new
  // drawing.
  const session = useRef(Api.I.token);
  // No token means still signed out, and the same token means that no new sign-in took place: both
  // leave the photos alone. A new one is stored first, so that the next return doesn't send again.
  // If an error stands, the record is loaded before the waiting photos go.
  useReturn(() => {
    const { token } = Api.I;
    if (token === null || token === session.current) return;
    session.current = token;
    void (error === null ? Promise.resolve() : exam.load()).then(photos.sendWaiting);
  });
  // Until the script is handed in, the exam's own steps renew the record. Then marks may come at any time.
  useAgain(record?.handedIn ? 'return' : 'never', () => exam.asked, exam.load);

  // Only for a page without any record. An error that comes while a record is at hand is shown by
  // `Outdated` above the cards instead. The waiting photos have their card here too, so they don't
  // depend on a load that succeeds.
  if (!record) {
    return (
      <Page title={title || UNTITLED} fill>
        <Column grow align="center" justify="center" gap={14} padding={24}>
          {error === null ? (
            <Spinner color="primary" />
          ) : (
            <Failed reason={error} onRetry={exam.load} />
          )}
          <WaitingCard exam={exam} photos={photos} />
        </Column>
      </Page>
    );
  }
  // The record's title goes before the one the page was opened with, which may be missing or
  // older.
  const name = asText(record.event.title) || title || UNTITLED;
  // Returns before the full page, so clock, paper and photo cards aren't drawn until a record
  // comes that no longer needs the start.
  if (record.needsStart) {
    return (
      <Page title={name}>
        <ResponsiveCenter maxWidth={760} padding={16}>
          <StartCard event={record.event} busy={busy} onStart={exam.start} />
        </ResponsiveCenter>
      </Page>
    );
  }
  return (
    <Page
      title={name}
      head={<ExamClock exam={exam} end={end} />}
      foot={record.canUpload && <HandIn exam={exam} record={record} photos={photos} />}
    >
      <ResponsiveCenter maxWidth={760} padding={[16, 16, 32, 16]}>
        <Cards gap={12}>
          {error !== null && <Outdated reason={error} onRetry={exam.load} />}
          <ExamHead record={record} />
          <Paper exam={exam} record={record} />
          {record.questions.length === 0 && <NoQuestions />}
          <RefusedCard exam={exam} photos={photos} />
          <WaitingCard exam={exam} photos={photos} />
          <Script exam={exam} record={record} photos={photos} />
          <QuestionCards exam={exam} record={record} photos={photos} />
          {record.handedIn && <ResultCard id={id} title={name} />}
          {record.answerKey.length > 0 && <AnswerKeyCard files={record.answerKey} />}
        </Cards>
      </ResponsiveCenter>
    </Page>
  );
}

WrittenExamScreen.resumeAs = ({ id, title }: Props) => ({ id, title: title ?? null });
WrittenExamScreen.resumeFrom = (saved: SavedArgs): Props => ({
  id: saved.int('id'),
  title: saved.text('title', null),
});
// Answers from what was noted for the id, so it can be asked without a mounted screen.
WrittenExamScreen.isSat = ({ id }: Props) => isWriting(id);

/** The page lends the exam what it needs of it. */
function sit(id: number, page: PageRoute) {
  // The callbacks name `end` and `photos`, which are declared further down. That works only
  // because they are called later: if the constructor opened the paper itself, reading them would
  // throw. The written type is needed as well, since `exam` stands in its own initializer.
  const exam: WrittenExam = new WrittenExam(id, {
    // A getter, so that the exam learns whether the page is shown at the moment it asks. A plain
    // property would keep the value from the start.
    get shown() {
      return page.shown;
    },
    tell: (text) => showSnack(text),
    openPaper: (initial) => {
      // Read at the moment of opening, so the paper and its bar follow the latest record. Without
      // a record the list of files is empty and there is no bar.
      const record = exam.record.now;
      // The bar is for pages of the whole script. Where `generalMaxPages` is null each question
      // has its own pages only, and the bar is left out even while photos are taken.
      const hasBar = record?.canUpload && record.generalMaxPages !== null;
      return openQuestionPaper(page, record?.paper ?? [], {
        initial,
        top: <ExamClock exam={exam} end={end} compact />,
        bottom: hasBar ? <PaperBar exam={exam} photos={photos} /> : undefined,
        hide: exam.paperHidden,
      });
    },
  });
  const end = new WritingEnd(exam, page, showSnack);
  const photos = answerPhotos(exam, page);
  return { exam, photos, end };
}

/** Runs while photos are taken. Over the question paper it only shows the time. */
function ExamClock(props: { exam: WrittenExam; end: WritingEnd; compact?: boolean }) {
  const { exam, end, compact } = props;
  const record = useValue(exam.record);
  const ending = useValue(end.asking);
  // `times` is null if either the end of writing or the deadline is missing, and then no clock is
  // drawn.
  if (!record?.canUpload || !record.times) return null;
  // Given to the page's own clock only. The compact one over the paper leaves them out, so that
  // two clocks at once don't report the same end twice.
  const turns = { onWritingEnd: end.reached, onDeadline: end.hear };
  return (
    <ClockBar
      times={record.times}
      ahead={record.ahead}
      hasPages={record.pagesCount > 0}
      ending={ending}
      compact={compact}
      {...(!compact && turns)}
    />
  );
}

/**
 * The record is handed over beside the exam because `exam.record` may hold null, which the screen
 * has already ruled out.
 */
interface Part {
  exam: WrittenExam;
  record: WrittenRecord;
}

/**
 * Reads the uploading and waiting photos here and not in the screen, so that their changes redraw
 * the bar without the whole page.
 */
function HandIn({ exam, record, photos }: Part & { photos: AnswerPhotos }) {
  const busy = useValue(exam.busy);
  const uploading = useUploading(photos);
  const waiting = useValue(photos.waiting).length;
  return (
    <SubmitBar
      pagesCount={record.pagesCount}
      waiting={waiting}
      busy={busy}
      uploading={uploading}
      onSubmit={photos.handIn}
    />
  );
}

/**
 * Files that came are shown even if the record also says that the paper is hidden. With neither
 * files nor that flag there is nothing to tell, and the place stays empty.
 */
function Paper({ exam, record }: Part) {
  const { paper, canUpload } = record;
  if (paper.length > 0) {
    return <PaperCard files={paper} canUpload={canUpload} onOpen={exam.openPaper} />;
  }
  return record.paperHidden ? <PaperGone canUpload={canUpload} /> : null;
}

const PaperGone = ({ canUpload }: { canUpload: boolean }) => (
  <Card data-key="written-paper-gone">
    <Row gap={12} align="start">
      <Icon of={ClockAlert} size={22} color="muted" />
      <Text size={14} height={1.55} grow>
        {canUpload
          ? 'লেখার সময় শেষ — প্রশ্নপত্র বন্ধ হয়ে গেছে। এখন নিচে খাতার ছবি দিয়ে "খাতা জমা দিন"। পুরো পরীক্ষা শেষ হলে প্রশ্নপত্র আবার দেখতে পাবেন।'
          : 'প্রশ্নপত্র এখন বন্ধ — পুরো পরীক্ষা শেষ হলে আবার দেখতে পাবেন।'}
      </Text>
    </Row>
  </Card>
);

function Script({ exam, record, photos }: Part & { photos: AnswerPhotos }) {
  // Stands before the early returns, as hooks must run in the same order at each drawing.
  const busy = useValue(exam.busy);
  const { generalMaxPages, generalPages, canUpload, questions } = record;
  if (generalMaxPages === null || questions.length === 0) return null;
  // Once uploads have ended the card stays only for pages that were sent: with 3 general pages it
  // is still shown, with 0 it goes.
  if (!canUpload && generalPages.length === 0) return null;
  return (
    <ScriptCard
      pages={generalPages}
      maxPages={generalMaxPages}
      canUpload={canUpload}
      busy={busy}
      photos={photos}
    />
  );
}

const NoQuestions = () => (
  <Empty icon={<Hourglass size={40} />} title="প্রশ্ন এখনো যোগ করা হয়নি">
    এই পরীক্ষায় উত্তরের ছবি দেওয়ার ঘর এখনো তৈরি হয়নি। একটু পরে আবার দেখুন।
  </Empty>
);

/** Above what was known before: the clock runs on, and photos can be taken. */
const Outdated = ({ reason, onRetry }: { reason: string; onRetry: () => Promise<void> }) => (
  <Row background="error-container" radius={14} padding={[8, 8, 8, 14]} gap={10}>
    <Text size={14} height={1.5} color="on-error-container" grow>
      {reason}
    </Text>
    <Button kind="text" fit small color="on-error-container" onPress={onRetry}>
      আবার চেষ্টা
    </Button>
  </Row>
);

const Failed = ({ reason, onRetry }: { reason: string; onRetry: () => Promise<void> }) => (
  <>
    <Icon of={CircleAlert} size={44} color="error" />
    <Text align="center">{reason}</Text>
    <Button kind="outlined" fit onPress={onRetry}>
      আবার চেষ্টা
    </Button>
  </>
);
