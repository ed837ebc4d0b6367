/*
 * Draws one exam and passes what the student does there to an ExamSitting, which holds the phase,
 * the attempt and the clock. The screen reads these through `useValue`, and the phase decides
 * between spinner, reason of failure, questions and the wait for the result page. In the other
 * direction the sitting knows the page only as a Stage, through which it asks, tells and moves on.
 * The sitting is made once, started when the screen mounts and ended when it unmounts; the choice
 * between card and OMR view stays in the screen.
 */
import { ArrowLeft, CircleAlert, Flag, LayoutGrid, List, SkipForward } from 'lucide-react';
import { useEffect, useState } from 'react';
import { showSnack } from '../kit/layers/messenger';
import { Button, IconButton, Spinner } from '../kit/look/button';
import { Icon } from '../kit/look/icon';
import { Column } from '../kit/look/layout';
import { Text } from '../kit/look/text';
import { useValue } from '../kit/look/use_value';
import { useIsWide } from '../kit/look/wide';
import { EachPart } from '../kit/page/crash_card';
import type { PageRoute } from '../kit/page/navigator';
import { Page } from '../kit/page/page';
import { useBackGuard, usePage } from '../kit/page/page_context';
import { preloadFormulas } from '../question_text/formulas';
import type { SavedArgs } from '../resume/resumable';
import { ExamDialog } from '../widgets/exams/exam_dialog';
import { ReportSheet } from '../widgets/help/report_sheet';
import type { Attempt } from './attempt';
import { ClockChip } from './clock_chip';
import { ExamClock } from './exam_clock';
import { ExamSitting, type Stage } from './exam_sitting';
import type { GuestExam } from './guest_exam';
import { fetchResultPage, resultPage, writtenPage } from './page_after_exam';
import { Palette } from './palette';
import { UNTITLED } from './paper';
import { Jumper, preloadQuestions, QuestionList } from './question_list';
import { SubmitButton } from './submit_button';

interface ExamScreenProps {
  examEventId: number;
  /** Who takes a shared exam without an account. */
  guest?: GuestExam;
}

/** One timed multiple-choice exam, from its rules to its submission. */
export function ExamScreen({ examEventId, guest }: ExamScreenProps) {
  const page = usePage();
  // Made once for the life of the component: a later render keeps this sitting with its clock and
  // answers, even if the props have changed. Another exam therefore needs a newly mounted screen.
  const [sitting] = useState(() => {
    const who = guest ?? null;
    return new ExamSitting(examEventId, who, stageOn(page, examEventId, who));
  });
  const phase = useValue(sitting.phase);
  const busy = useValue(sitting.busy);
  const section = useValue(sitting.timer.section);
  const [omr, setOmr] = useState(false);
  const wide = useIsWide();

  // `end` neither submits nor pushes a draft, so whatever has to reach the backend must be sent
  // before, by `submit` or `leave`.
  useEffect(() => {
    void sitting.start();
    return () => sitting.end();
  }, [sitting]);
  // A boolean as dependency lets the effect below run when the questions open, not each time the
  // phase is a new object.
  const isOpen = phase.is === 'open';
  useEffect(() => {
    if (isOpen) void fetchResultPage(guest ?? null);
  }, [isOpen, guest]);
  // The guard leaves the decision to the sitting: `askToExit` asks first, ignores the button while
  // a submission is under way, and closes the page through the stage if need be.
  useBackGuard(() => {
    void sitting.askToExit();
    return true;
  });

  // All hooks of this component stand above this return, as React needs the same hooks in the same
  // order in each render. The spinner stays until `openResult` has replaced the page.
  if (phase.is === 'submitted') return <Waiting />;
  const attempt = phase.is === 'open' ? phase.attempt : null;
  const title = attempt?.paper.title ?? UNTITLED;
  const sections = attempt?.paper.sections ?? [];
  const report = () => {
    const about = { category: 'EXAM', examEventId, presetSubject: title };
    void ReportSheet.open(page, 'exam', about);
  };
  // With sections the heading names the current one: index 1 of three reads "name (2/3)". This
  // relies on `section` staying within the list. The remaining time is handed on unread, so that a
  // tick of the clock need not render the whole page.
  return (
    <Page
      fill={!attempt}
      title={
        <Text
          size={wide ? 20 : 15}
          weight={400}
          align="center"
          lines={wide ? 1 : 2}
          height={1.35}
          heading={1}
        >
          {sections.length > 0
            ? `${sections[section]!.name} (${section + 1}/${sections.length})`
            : title}
        </Text>
      }
      actions={
        <>
          <IconButton icon={<Flag size={20} />} label="সমস্যা রিপোর্ট" onPress={report} />
          <IconButton
            icon={omr ? <List size={22} /> : <LayoutGrid size={20} />}
            label={omr ? 'কার্ড ভিউ' : 'OMR ভিউ'}
            onPress={() => setOmr(!omr)}
          />
          {attempt && <ClockChip remaining={sitting.timer.remaining} />}
        </>
      }
      float={
        <SubmitButton
          answers={attempt?.answers ?? null}
          busy={busy}
          onPress={() => sitting.submit()}
        />
      }
    >
      {phase.is === 'loading' && <Waiting />}
      {phase.is === 'failed' && <Failed reason={phase.reason} onLeave={sitting.goBack} />}
      {attempt && (
        <Questions sitting={sitting} attempt={attempt} examEventId={examEventId} omr={omr} />
      )}
    </Page>
  );
}

// A guest's exam is not resumed, as the saved arguments hold nothing but the id. The key `id` must
// be the same in `resumeFrom`.
ExamScreen.resumeAs = ({ examEventId, guest }: ExamScreenProps) =>
  guest ? null : { id: examEventId };
ExamScreen.resumeFrom = (saved: SavedArgs): ExamScreenProps => ({ examEventId: saved.int('id') });
ExamScreen.isSat = () => ExamClock.hasLiveSitting();

/**
 * Mounted only while an attempt is open, so paper and answers are there from the first render.
 */
function Questions(props: {
  sitting: ExamSitting;
  attempt: Attempt;
  examEventId: number;
  omr: boolean;
}) {
  const { sitting } = props;
  const section = useValue(sitting.timer.section);
  const closed = useValue(sitting.timer.closed);
  const [jumper] = useState(() => new Jumper());
  const { answers, paper } = props.attempt;
  // Without sections this is 0, and the effect below does nothing. It also runs on mount, so a
  // sitting restored in a later section starts at that section's first question.
  const first = paper.sections[section]?.start ?? 0;
  // A new section's clock runs at once, so nobody should have to look for its first question.
  useEffect(() => {
    if (first > 0) jumper.jumpTo(first);
  }, [jumper, first]);
  // The button for the next section is missing in the last one, and also without sections, since 0
  // < -1 is false. With three sections it shows at index 0 and 1.
  return (
    <EachPart>
      <Palette answers={answers} onJump={(index) => jumper.jumpTo(index)} />
      <QuestionList
        questions={paper.questions}
        answers={answers}
        sections={paper.sections}
        current={section}
        closed={closed}
        omr={props.omr}
        examEventId={props.examEventId}
        onPick={sitting.pick}
        onMark={sitting.toggleMark}
        jumper={jumper}
        foot={
          section < paper.sections.length - 1 && (
            <Button
              kind="outlined"
              icon={<SkipForward size={18} />}
              disabled={closed}
              onPress={() => sitting.askForNextSection()}
            >
              পরবর্তী সেকশন
            </Button>
          )
        }
      />
    </EachPart>
  );
}

const Waiting = () => (
  <Column grow align="center" justify="center" height="100%">
    <Spinner color="primary" />
  </Column>
);

const Failed = ({ reason, onLeave }: { reason: string; onLeave: () => Promise<void> }) => (
  <Column grow align="center" justify="center" gap={14} padding={24}>
    <Icon of={CircleAlert} size={44} color="error" />
    <Text align="center">{reason}</Text>
    <Button fit icon={<ArrowLeft size={18} />} onPress={onLeave}>
      ফিরে যান
    </Button>
  </Column>
);

/** The page lends the sitting what it needs of it. */
const stageOn = (page: PageRoute, examEventId: number, guest: GuestExam | null): Stage => ({
  // A getter, because the sitting checks it again after each wait; a copied value would still say
  // the page is there when it has gone.
  get shown() {
    return page.shown;
  },
  // The dialog's own `close` is the answer callback, so the promise resolves with the chosen
  // answer. The sitting also calls `close` on the returned object to withdraw a question that no
  // longer matters.
  ask: (asked) => {
    // Most papers have formulas. While the rules are read there is time for them; then the clock runs.
    void preloadFormulas().catch(() => {});
    // Where a tap outside must not count, the back button still closes the dialog. The sitting
    // then gets `undefined`, which it has to tell from a chosen answer.
    return page.dialog((close) => <ExamDialog asked={asked} onAnswer={close} />, {
      dismissible: asked.tapOutside || 'back',
    });
  },
  tell: (text, seconds) => showSnack(text, { seconds }),
  prepare: preloadQuestions,
  close: () => page.close(),
  // Replacing the page, not opening one on top, keeps the finished exam out of the way back.
  openWritten: () => void page.replace(writtenPage(examEventId)),
  openResult: () => void page.replace(resultPage(examEventId, guest)),
});
