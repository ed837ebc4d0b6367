/*
 * Lists every sitting of one exam and runs the actions on them: more time for all or for one, a
 * retake, restoring a paper, opening an answer sheet. The register is loaded once for the page,
 * and figures, rows and the check for guests all read from it. `SittingRow` decides which actions
 * a sitting offers; the handlers here ask in a dialog, which either returns the minutes to send or
 * does the sending itself, and then report the result in a snack.
 */
import { ClockPlus, History, RefreshCw } from 'lucide-react';
import { ExamResultsDeskApi } from '../../../api/desks/exam_results_calls';
import { showSnack } from '../../../kit/layers/messenger';
import { IconButton } from '../../../kit/look/button';
import { Empty } from '../../../kit/look/empty';
import { Figure, Figures } from '../../../kit/look/figure';
import { Icon } from '../../../kit/look/icon';
import { Column, ResponsiveCenter, Row } from '../../../kit/look/layout';
import { Text } from '../../../kit/look/text';
import { Loaded, useLoad } from '../../../kit/page/load';
import { LongList } from '../../../kit/page/long_list';
import { Page } from '../../../kit/page/page';
import { usePage } from '../../../kit/page/page_context';
import { Renewing } from '../../../kit/page/renewing';
import type { SavedArgs } from '../../../resume/resumable';
import {
  asFlag,
  asInt,
  asRecords,
  asText,
  type JsonMap,
  type RecordMap,
} from '../../../util/parse';
import { AttemptAnswerScreen } from '../../pages';
import { useAsShown } from '../../shared/decisions/use_as_shown';
import { sentFigure } from '../../shared/figures';
import { askMinutes } from './minutes_dialog';
import { useAllTime, useOwnTime } from './more_time';
import { RestoreDialog } from './restore_dialog';
import { RetakeDialog } from './retake_dialog';
import { SittingRow } from './sitting_row';
import { sittingFacts } from './sitting_status';

interface Props {
  id: number;
}

/**
 * Spread into the question for `askMinutes`, which also wants a `note`; that is added at the call,
 * as it depends on who is writing.
 */
const ALL_TIME = {
  title: 'পরীক্ষার সময় বাড়ান',
  text: 'পরীক্ষার শেষ সময় (window) পিছিয়ে যাবে। শেষ হয়ে গিয়ে থাকলে সেটা আর্কাইভ থেকে ফিরে এসে আবার খুলবে, আর সময় গোনা হবে **এখন** থেকে। যারা এখনো পরীক্ষা দিচ্ছেন তাঁদের ঘড়িও মিলিয়ে দেওয়া হবে — কারও সময় কমবে না।',
};
const OWN_TIME =
  'শুধু এই একজনের ঘড়ি বাড়বে, বাকিদের নয়। ঘড়ি ইতিমধ্যে শেষ হয়ে গিয়ে থাকলে সময় গোনা হবে এখন থেকে, আর তাঁর বসাটা আবার "চলছে" হয়ে যাবে। দরকার হলে পরীক্ষার উইন্ডোটাও ততক্ষণ পর্যন্ত টেনে দেওয়া হবে।';

/** Said where guests are writing: without an account, their open exam can't ask whether it has more time. */
const GUESTS =
  'গেস্টের খোলা পরীক্ষায় বাড়তি সময় নিজে থেকে পৌঁছায় না — তাঁকে পরীক্ষার লিংকটি আবার খুলে একই মোবাইল নম্বর দিয়ে ঢুকতে বলুন।';

/**
 * The loose comparison takes in a `user_id` that is null as well as one that is absent. A guest
 * who has submitted, or whose sitting was superseded, doesn't count, as there is no open exam for
 * the extra time to reach.
 */
const isGuestWriting = ({ user_id, submitted, superseded }: JsonMap): boolean =>
  user_id == null && !asFlag(submitted) && !asFlag(superseded);

/** The register of an exam: every time that somebody sat down to it, and the time that they have. */
export function ExamSessionsScreen({ id }: Props) {
  const page = usePage();
  const read = () => ExamResultsDeskApi.adminExamSessions(id);
  const register = useLoad(read, [id]);
  // Keeps track of how each sitting looked when its row was shown. The rows take their `word` from
  // it, and the dialogs ask it through `isStill` before they send anything.
  const shown = useAsShown({
    name: 'sitting',
    of: register,
    rows: (reply) => asRecords(reply.items),
    idOf: (sitting) => sitting.id,
    facts: sittingFacts,
  });
  // A result can also be found out later, after a lost answer. By then this page may no longer be
  // the one in view, and a message about it would puzzle whoever reads it there.
  const tell = (text: string) => {
    if (page.shown) showSnack(text);
  };
  const giveAllTime = useAllTime(id, tell);
  // Gets the register as well, because the request finds out after a lost answer whether the time
  // was added by comparing the sitting's clock label in two readings of the list.
  const giveTime = useOwnTime(id, register.value, tell);

  const extendAll = async () => {
    // The button stands outside `Loaded`, so it can be pressed while the register has no value
    // yet; hence the optional chaining.
    const hasGuests = asRecords(register.value?.items).some(isGuestWriting);
    const minutes = await askMinutes(page, { ...ALL_TIME, note: hasGuests && GUESTS });
    // A cancelled dialog gives undefined, and then nothing is sent.
    if (minutes) await page.attempt(() => giveAllTime(minutes));
  };
  // The same steps as for the whole exam, but the warning about guests depends on this one
  // sitting, and the title names the person because `OWN_TIME` doesn't.
  const extend = async (sitting: RecordMap) => {
    const title = `${asText(sitting.name)} — বাড়তি সময়`;
    const note = isGuestWriting(sitting) && GUESTS;
    const minutes = await askMinutes(page, { title, text: OWN_TIME, note });
    if (minutes) await page.attempt(() => giveTime(sitting.id, minutes));
  };
  const grant = async (sitting: RecordMap) => {
    // The `!` relies on `SittingRow`, which offers a retake only where `user_id` isn't null.
    // Calling this for a guest from elsewhere would break that.
    const [name, userId] = [asText(sitting.name), asInt(sitting.user_id)!];
    // Passed as a function so that the check runs when the dialog is saved, not when it opens; the
    // sitting may change while somebody types a reason.
    const isStill = () => shown.isStill(sitting);
    const done = await page.dialog(() => (
      <RetakeDialog examId={id} userId={userId} name={name} isStill={isStill} />
    ));
    if (done) showSnack(`${name} আবার পরীক্ষা দিতে পারবেন — তাঁকে নোটিফিকেশনও পাঠানো হয়েছে।`);
  };
  const restore = async (sitting: RecordMap) => {
    const isStill = () => shown.isStill(sitting);
    // Unlike the retake, this dialog closes with the finished sentence, marks included, so it is
    // shown as it stands. False or a cancelled dialog shows nothing.
    const done = await page.dialog<string | false>(() => (
      <RestoreDialog examId={id} sitting={sitting} isStill={isStill} />
    ));
    if (done) showSnack(done);
  };
  // Here too the `!` depends on the row, which shows the button only where there is an
  // `attempt_id`. The `void` says that nothing waits for the pushed page to close.
  const open = (sitting: RecordMap) =>
    void page.push(
      <AttemptAnswerScreen
        event={id}
        attempt={asInt(sitting.attempt_id)!}
        name={asText(sitting.name)}
      />,
    );

  return (
    <Page
      dark
      fill
      title="হাজিরা খাতা"
      actions={
        <>
          <IconButton icon={<ClockPlus size={22} />} label="পরীক্ষার সময় বাড়ান" onPress={extendAll} />
          <IconButton icon={<RefreshCw size={22} />} label="রিফ্রেশ" onPress={register.pull} />
        </>
      }
      head={<Renewing of={register} />}
    >
      <Loaded of={register}>
        {(reply) => (
          <ResponsiveCenter maxWidth={900} padding={16}>
            <Column gap={12}>
              <RegisterFigures reply={reply} />
              <Rows
                sittings={asRecords(reply.items)}
                row={(sitting) => (
                  <SittingRow
                    key={sitting.id}
                    sitting={sitting}
                    word={shown.word(sitting)}
                    onExtend={() => extend(sitting)}
                    onRetake={() => grant(sitting)}
                    onRestore={() => restore(sitting)}
                    onOpen={() => open(sitting)}
                  />
                )}
              />
            </Column>
          </ResponsiveCenter>
        )}
      </Loaded>
    </Page>
  );
}

// The key `id` must be the same in both, as the one writes what the other reads.
ExamSessionsScreen.resumeAs = ({ id }: Props) => ({ id });
ExamSessionsScreen.resumeFrom = (saved: SavedArgs): Props => ({ id: saved.int('id') });

/**
 * Used as the label of a figure and quoted in the sentence below the figures, so the two can't
 * drift apart.
 */
const NOT_SUBMITTED = 'জমা দেয়নি';

function RegisterFigures({ reply }: { reply: JsonMap }) {
  // This is already a text for display, which is why zero is compared as '0' and not as a number.
  const left = sentFigure(reply.superseded);
  return (
    <>
      <Figures>
        <Figure label="বসেছে" value={sentFigure(reply.started)} />
        <Figure label="জমা দিয়েছে" value={sentFigure(reply.submitted)} />
        <Figure label="অটো জমা" value={sentFigure(reply.auto_submitted)} />
        <Figure label={NOT_SUBMITTED} value={sentFigure(reply.never_submitted)} />
        <Figure label="ফেরানো যাবে" value={sentFigure(reply.restorable)} />
      </Figures>
      {left !== '0' && (
        <Row gap={8} align="start">
          <Icon of={History} size={16} color="muted" />
          <Text note grow>
            {`আরও ${left} টি সারি আবার-ঢোকার — ওঁরা খাতা জমা দিয়েছেন, "${NOT_SUBMITTED}"-তে গোনা হয়নি`}
          </Text>
        </Row>
      )}
    </>
  );
}

/**
 * Chooses between the list and a message for an exam that nobody has sat down to, so an empty
 * register isn't just a blank space.
 */
function Rows(props: {
  sittings: readonly RecordMap[];
  row: (sitting: RecordMap) => React.ReactNode;
}) {
  if (props.sittings.length > 0) return <LongList>{props.sittings.map(props.row)}</LongList>;
  return <Empty>এখনো কেউ এই পরীক্ষায় বসেনি</Empty>;
}
