/*
 * Draws the screen from which marking begins, out of the statistics and setup held in
 * `grading.state`. Depending on `setup.byTotal` it offers a start by whole scripts with one total,
 * or one by questions, where each question can also be picked by itself. The buttons only call
 * `grading.nextScript` or `grading.nextAnswer`; what they change comes back through the state. The
 * list of scripts below is a second way in, and opens the chosen one as a page on top.
 */
import { BookOpenText, CircleCheckBig, Play, SquarePen } from 'lucide-react';
import { useRef } from 'react';
import { Button, Pressable } from '../../kit/look/button';
import { Icon } from '../../kit/look/icon';
import { Card, Column, ResponsiveCenter, Row } from '../../kit/look/layout';
import { Text } from '../../kit/look/text';
import { useValue } from '../../kit/look/use_value';
import { useAgain, useReturn } from '../../kit/page/comeback';
import { usePage } from '../../kit/page/page_context';
import { CheckerEventScreen as EventPage } from '../../pages';
import { asFlag, asInt, asRecords, asText, type JsonMap, type RecordMap } from '../../util/parse';
import { ScriptListSection } from '../list/script_list_section';
import { type Grading, scriptsDue } from './grading';
import { LoadingView } from './loading_view';

interface Props {
  grading: Grading;
  title?: string | null;
}

/** How much is left to mark, the ways to begin, and every script of the exam. */
export function StartView({ grading, title }: Props) {
  const page = usePage();
  const { stats, setup, error, done } = useValue(grading.state);
  // Marks off the start buttons from the script list, so that the first `button` found inside it
  // is one that begins marking.
  const ways = useRef<HTMLDivElement>(null);
  // After a script Enter goes on with the next one, and the list stays where it is.
  useReturn(() => ways.current?.querySelector('button')?.focus({ preventScroll: true }));
  // Marking changes the counts, so they are asked for again on coming back. `statsAsked` is
  // wrapped in a function to be read at that moment, not at this render.
  useAgain('return', () => grading.statsAsked, grading.loadStats);
  // Has to stay below the hooks, which React needs in the same order on every render. An error
  // takes the whole screen only while there are no statistics; later it stands above the start
  // card, and the old counts stay in use.
  if (!stats) return <LoadingView error={error} />;
  const { examId } = grading.about;
  // Pushes the same exam's page with one script named, so this view stays underneath and is there
  // to return to.
  const openScript = (submission: number) =>
    void page.push(<EventPage id={examId} title={title} submission={submission} />);
  return (
    <Column gap={12} padding={[12, 0]}>
      <ResponsiveCenter maxWidth={760} padding={[0, 16]}>
        <div ref={ways}>
          <Column gap={12}>
            {error !== null && <Text color="error">{error}</Text>}
            {done && <Done isOwn={setup.byTotal && setup.mine !== null} />}
            {setup.byTotal ? (
              <TotalStart grading={grading} stats={stats} />
            ) : (
              <QuestionStart grading={grading} stats={stats} />
            )}
          </Column>
        </div>
      </ResponsiveCenter>
      <ScriptListSection load={grading.scripts} onOpen={openScript} />
    </Column>
  );
}

/**
 * `isOwn` holds only where totals are given and the teacher has a share: then the share is
 * finished, otherwise the whole queue.
 */
const Done = ({ isOwn }: { isOwn: boolean }) => (
  <Row gap={10} background="primary-container" radius={14} padding={16}>
    <Icon of={CircleCheckBig} color="on-primary-container" />
    <Text color="on-primary-container" weight={600} grow>
      {isOwn ? 'আপনার ভাগের সব খাতা দেখা শেষ।' : 'এই সারির সব খাতা দেখা শেষ।'}
    </Text>
  </Row>
);

/**
 * A count without text shows as 0, so that no sentence is left with a gap.
 */
const count = (value: unknown) => asText(value) || '0';

interface StartProps {
  grading: Grading;
  stats: JsonMap;
}

/**
 * Quotes labels of the marking screen, so a change to those has to be made here too.
 */
const HELP =
  'খাতা খুললেই কলম চালু — ভুলে দাগ দিন, বাঁ পাশের "নম্বর" দিয়ে প্রশ্নের পাশে নম্বর লিখুন; সব নম্বর নিজে যোগ হয়ে মোটের ঘরে বসে। পাতা উপর-নিচে স্ক্রল করুন — শেষে গিয়ে আরও নামালে পরের পাতা। শেষে "জমা ও পরের খাতা"।';
/**
 * Follows `HELP` after a blank line, and only where `stats.shared` is set.
 */
const SHARED_HELP =
  'এই পরীক্ষার তালিকার সব শিক্ষক সব খাতা দেখতে পারেন। কেউ খাতা খুললে বাকিরা "অমুক এখন দেখছেন" দেখেন; অর্ধেক দেখে রেখে গেলে খাতার পাশে লেখা থাকে কটা পাতা বাকি।';

/** Each script gets one total. */
function TotalStart({ grading, stats }: StartProps) {
  const { setup, busy } = useValue(grading.state);
  // One number feeds both the heading and the button: at 0 the heading says that none are left and
  // the button is disabled. A teacher with a share sees it next to the size of that share.
  const left = scriptsDue(stats);
  return (
    <Card gap={12}>
      <Text size={17} weight={700}>
        {setup.mine
          ? `আপনার ভাগে ${count(setup.mine.scripts)} টি খাতা · বাকি ${left}`
          : `দেখার বাকি ${left} টি খাতা`}
      </Text>
      <Button
        icon={<SquarePen size={20} />}
        disabled={left === 0}
        busy={busy}
        autoFocus
        onPress={() => grading.nextScript()}
      >
        খাতা দেখা শুরু করুন
      </Button>
      <Text note>{asFlag(stats.shared) ? `${HELP}\n\n${SHARED_HELP}` : HELP}</Text>
    </Card>
  );
}

/** Single answers are marked, or each question of a whole script. */
function QuestionStart({ grading, stats }: StartProps) {
  const { setup, busy } = useValue(grading.state);
  // A missing count is taken as 0, which disables the start buttons rather than offering answers
  // that may not exist.
  const isOver = (asInt(stats.pending) ?? 0) === 0;
  // Null ties the start to no question, while a row below passes its own id. Where whole scripts
  // can be opened too, this is the second button, and is just disabled while something is under
  // way; the first one shows the waiting.
  const startAny = () => grading.nextAnswer(null);
  return (
    <>
      <Card gap={12}>
        <Text weight={600}>
          {`মোট ${count(stats.total)} টি উত্তর · দেখা হয়েছে ${count(stats.checked)} · বাকি ${count(stats.pending)}`}
        </Text>
        {setup.byScript ? (
          <>
            <Button
              icon={<BookOpenText size={20} />}
              disabled={isOver}
              busy={busy}
              autoFocus
              onPress={() => grading.nextScript()}
            >
              খাতা ধরে দেখুন
            </Button>
            <Text note>
              একজনের পুরো খাতা একসাথে খোলে — পাতা উল্টে পড়ুন, ভুলে দাগ দিন, প্রতিটি প্রশ্নের নম্বর বসান।
            </Text>
            <Button
              kind="outlined"
              icon={<Play size={18} />}
              disabled={isOver || busy}
              onPress={startAny}
            >
              প্রশ্ন ধরে দেখুন
            </Button>
          </>
        ) : (
          <Button
            icon={<Play size={18} />}
            disabled={isOver}
            busy={busy}
            autoFocus
            onPress={startAny}
          >
            যেকোনো প্রশ্ন থেকে শুরু করুন
          </Button>
        )}
      </Card>
      <Text note>
        প্রশ্ন ধরে দেখলে একই প্রশ্নের সব উত্তর পরপর আসে — নম্বর বেশি সঙ্গতিপূর্ণ থাকে। নিচ থেকে একটা প্রশ্ন বেছেও
        শুরু করা যায়।
      </Text>
      {asRecords(stats.questions).map((question) => (
        <QuestionRow
          key={question.id}
          question={question}
          disabled={busy}
          onPress={() => grading.nextAnswer(question.id)}
        />
      ))}
    </>
  );
}

function QuestionRow(props: { question: RecordMap; disabled: boolean; onPress: () => unknown }) {
  const { question } = props;
  // Decides both whether the row can be pressed and its colour. With 10 answers, 7 checked and 3
  // pending, it reads 7/10 in the primary colour; with none pending, or no count at all, it is
  // muted and disabled.
  const pending = asInt(question.pending) ?? 0;
  return (
    <Pressable
      onPress={props.onPress}
      disabled={props.disabled || pending === 0}
      background="surface"
      border="hairline"
      radius={14}
      padding={[12, 14]}
    >
      <Row gap={12}>
        <Column grow gap={2}>
          <Text weight={700}>
            {`প্রশ্ন ${asText(question.order)} · ${asText(question.marks)} নম্বর`}
          </Text>
          <Text note lines={2}>
            {asText(question.prompt)}
          </Text>
        </Column>
        <Text weight={700} color={pending > 0 ? 'primary' : 'muted'} whole>
          {`${count(question.checked)}/${count(question.total)}`}
        </Text>
      </Row>
    </Pressable>
  );
}
