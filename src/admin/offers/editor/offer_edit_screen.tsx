/*
 * Edits a free-exam offer, or makes one where none is given, and closes the page when the work is
 * done. `useRecordForm` holds the draft and the stored record; `offerBody` checks the draft and
 * builds the request, and the stored record decides between saving by id and creating. Saving and
 * deleting both run inside `attempt`, so their failures are told in one place. The exam chosen in
 * the draft also decides whether the time can be edited here or is shown as the exam's own.
 */
import { useState } from 'react';
import { OffersDeskApi } from '../../../api/desks/offers_calls';
import { Chips } from '../../../kit/fields/chips';
import { Form } from '../../../kit/fields/form';
import { Select } from '../../../kit/fields/select';
import { TextField } from '../../../kit/fields/text_field';
import { useRecordForm } from '../../../kit/fields/use_record_form';
import { confirm } from '../../../kit/layers/dialog';
import { showSnack } from '../../../kit/layers/messenger';
import { Button } from '../../../kit/look/button';
import { Column, ResponsiveCenter } from '../../../kit/look/layout';
import { Text } from '../../../kit/look/text';
import { Page } from '../../../kit/page/page';
import { usePage } from '../../../kit/page/page_context';
import { useUnsaved } from '../../../kit/page/unsaved';
import { bn } from '../../../util/digits';
import { errorMessage, Refusal } from '../../../util/failure';
import { asFlag, asInt, asMap, asText, type RecordMap } from '../../../util/parse';
import { RecordFailure } from '../../shared/record_failure';
import { STATUSES } from '../status';
import { ExamTime } from './exam_time';
import { draftOf, offerBody } from './offer_draft';
import { deleteOffer, offerCreation, storedOffer } from './offer_requests';
import { ReminderTexts, ReminderTimes } from './reminder_fields';

interface Props {
  /** The offer to be changed; none for a new one. */
  offer?: RecordMap;
  /** The exams that an offer can be joined to. */
  exams: readonly RecordMap[];
}

/** Makes a free-exam offer, or changes one. */
export function OfferEditScreen({ offer: given, exams }: Props) {
  const page = usePage();
  const form = useRecordForm({
    known: given,
    read: given && (() => storedOffer(given.id)),
    draftOf,
    // Without a stored record the offer counts as new and its body has no status. `save` builds
    // its body by the same call, so a draft is checked by the rules it is sent under.
    check: (draft, stored) => offerBody(draft, !stored),
    together: [['date', 'time']],
  });
  // From here on `offer` is the form's record and not the prop, which is called `given`. Its
  // absence marks a new offer in the titles, the status chips and the delete button.
  const { draft, set, isSaving, record: offer } = form;
  // Kept for the life of the screen, because it has to remember a first try whose answer was lost.
  // A fresh one on each render could make a second offer on the next press.
  const [create] = useState(() => offerCreation());
  const [failure, setFailure] = useState('');
  useUnsaved(form.isChanged);

  /**
   * Shows above the buttons why something failed. A `Refusal` goes on to the form, which leads to the field.
   */
  const attempt = async (work: () => Promise<void>) => {
    // Takes away the message of the previous try, so that it doesn't stand beside a later success
    // or refusal.
    setFailure('');
    await work().catch((reason: unknown) => {
      if (reason instanceof Refusal) throw reason;
      // Compared by identity: the form's own `unread` failure isn't repeated here, since
      // RecordFailure at the top is given the same form.
      if (reason !== form.form.unread) setFailure(errorMessage(reason));
    });
  };
  const save = async () => {
    const reply = await form.save((draft, stored) => {
      // Uses the `draft` and `stored` that `form.save` passes in, not those of the render, so that
      // the body and the choice of call below rest on the same record.
      const body = offerBody(draft, !stored);
      return stored ? OffersDeskApi.adminOfferSave(body, stored.id) : create(body);
    });
    // The user may have left while the request was running. The offer is saved all the same, but
    // neither a snack nor a close should then act on a page that is no longer shown.
    if (!page.shown) return;
    // An absent or unreadable count is taken as 0. A reply with 3 leads to the message about the
    // new time, one with 0 to a plain one.
    const again = asInt(reply.reminders_reset) ?? 0;
    if (again >= 1) {
      showSnack(`সংরক্ষণ হয়েছে — সময় বদলেছে, ${bn(again)} জনের রিমাইন্ডার নতুন সময় ধরে আবার যাবে।`);
    } else {
      // `offer` is the value from the render in which save was pressed, so after creating it is
      // still absent here and the words about the new link are chosen.
      showSnack(offer ? 'সংরক্ষণ হয়েছে' : 'অফার তৈরি — এবার লিংকটা কপি করে Facebook-এ দিন');
    }
    page.close();
  };
  const remove = async (id: number) => {
    // The sign-ups are read anew before the question is put, so the warning gives the current
    // number and not the one from when the page opened. If that read fails, `attempt` shows why
    // and nothing is deleted; an offer that isn't found counts as having 0.
    const sure = await confirm(page, {
      title: 'অফারটা মুছবেন?',
      text: lossOf(asInt((await storedOffer(id))?.signups) ?? 0),
      no: 'না',
      yes: 'মুছুন',
      danger: true,
    });
    // Nothing is deleted after a 'no' or once the page has been left. The same look at
    // `page.shown` after the deletion just holds back the snack and the close.
    if (!sure || !page.shown) return;
    await deleteOffer(id);
    if (!page.shown) return;
    showSnack('অফার মোছা হয়েছে');
    page.close();
  };

  // The exam of the stored record, whatever is chosen in the draft at the moment.
  const storedExamId = asInt(offer?.exam_event_id);
  // `time_from_exam` tells about the stored exam alone. With 7 stored and flagged, choosing 9
  // brings the date and time buttons back, and returning to 7 shows its label again. The null test
  // is needed because an unjoined draft would otherwise equal an unjoined record.
  const hasExamTime =
    draft.examId !== null && asFlag(offer?.time_from_exam) && draft.examId === storedExamId;
  // A status that isn't in the list shows the first one's note. The `!` relies on STATUSES having
  // at least one entry.
  const status = STATUSES.find(({ value }) => value === draft.status) ?? STATUSES[0]!;
  return (
    <Page title={offer ? 'অফার সম্পাদনা' : 'নতুন ফ্রি পরীক্ষার অফার'}>
      <ResponsiveCenter maxWidth={760} padding={[16, 16, 40, 16]}>
        <Form gap={24} onSubmit={() => attempt(save)}>
          <RecordFailure of={form} />
          <Column gap={14}>
            <TextField
              label="অফারের নাম *"
              hint="যেমন: ব্যাংক লিখিত — ফ্রি মডেল টেস্ট"
              limit={160}
              value={draft.title}
              onChange={set('title')}
              data-key="offer-title"
            />
            <TextField
              label="গিফট"
              helper="পাতায় সোনালি বাক্সে দেখাবে"
              hint="যেমন: প্রথম ১০ জনকে বই"
              limit={300}
              value={draft.gift}
              onChange={set('gift')}
              data-key="offer-gift"
            />
            <TextField
              label="বিস্তারিত (ঐচ্ছিক)"
              hint="কয়টা প্রশ্ন, কত নম্বর, কী লাগবে…"
              lines={[3, 8]}
              limit={3000}
              value={draft.details}
              onChange={set('details')}
            />
            <TextField
              label="লক্ষ্য — কতজন হলে পরীক্ষা চালু করবেন"
              helper="শুধু আপনার দেখার জন্য — পাতায় দেখায় না"
              hint="যেমন 500"
              inputMode="numeric"
              value={draft.goal}
              onChange={set('goal')}
              data-key="offer-goal"
            />
          </Column>

          <Column gap={14}>
            <Text heading={2}>পরীক্ষা</Text>
            <Select
              label="আসল পরীক্ষা জুড়ুন"
              helper="পরীক্ষা তৈরি না হলে খালি রাখুন। জুড়লে রিমাইন্ডারের লিংকে চেপে সরাসরি পরীক্ষায় ঢুকবে, আর পরীক্ষার সময়ই চলবে।"
              choices={choicesOf(exams, storedExamId, asText(asMap(offer?.exam).title))}
              value={draft.examId}
              onChange={set('examId')}
              data-key="offer-exam"
            />
            {hasExamTime ? (
              <Text note>
                {`সময়: ${asText(offer?.starts_label)} (জোড়া পরীক্ষার সময় — বদলাতে পরীক্ষাটা সম্পাদনা করুন)`}
              </Text>
            ) : (
              <ExamTime
                date={draft.date}
                time={draft.time}
                onDate={set('date')}
                onTime={set('time')}
              />
            )}
          </Column>

          {offer && (
            <Column gap={10}>
              <Text heading={2}>অবস্থা</Text>
              <Chips
                label="অবস্থা"
                choices={STATUSES.map(({ value, label }) => ({
                  value,
                  label,
                  'data-key': `offer-status-${value}`,
                }))}
                value={draft.status}
                onChange={set('status')}
              />
              <Text note>{status.note}</Text>
            </Column>
          )}

          <ReminderTimes draft={draft} set={set} />
          <ReminderTexts offer={offer ?? {}} draft={draft} set={set} />

          <Column gap={10}>
            {failure && (
              <div role="alert">
                <Text color="error">{failure}</Text>
              </div>
            )}
            <Button submit busy={false} disabled={isSaving} data-key="offer-save">
              {isSaving ? 'সংরক্ষণ হচ্ছে…' : offer ? 'সংরক্ষণ করুন' : 'অফার তৈরি করুন'}
            </Button>
            {offer && (
              <Button
                kind="text"
                color="error"
                disabled={isSaving}
                onPress={() => attempt(() => remove(offer.id))}
              >
                অফারটা মুছুন
              </Button>
            )}
          </Column>
        </Form>
      </ResponsiveCenter>
    </Page>
  );
}

/** The choices for the offer's exam, with the stored one even where it isn't on the list any more. */
function choicesOf(exams: readonly RecordMap[], stored: number | null, title: string) {
  // With exams 3 and 5 listed and 7 stored, 7 is added at the end under its title or as number 7;
  // otherwise the draft's value would match no choice. A stored null is covered by the first
  // choice.
  const isListed = stored === null || exams.some(({ id }) => id === stored);
  // Inside the `map`, `title` is that of the listed exam and hides the parameter, which the last
  // entry uses for the stored one.
  return [
    { value: null, label: 'এখনো জোড়া নয়' },
    ...exams.map(({ id, label, title }) => ({ value: id, label: asText(label ?? title) })),
    ...(isListed ? [] : [{ value: stored, label: title || `পরীক্ষা #${stored}` }]),
  ];
}

/**
 * Stands alone where nobody has signed up, and follows the loss of the list from 1 sign-up on.
 * Being declared below the component does no harm: it is read when `remove` runs, long after the
 * module has loaded.
 */
const FOR_GOOD = 'ফেরানো যাবে না।';

/** What is lost with a deleted offer that has this number of sign-ups. */
const lossOf = (signups: number) =>
  signups < 1
    ? FOR_GOOD
    : `নাম লেখানো ${bn(signups)} জনের তালিকাও মুছে যাবে, আর তাঁদের কাছে রিমাইন্ডার যাবে না। ${FOR_GOOD}\n\nশুধু নাম নেওয়া থামাতে চাইলে মুছবেন না — অবস্থা "নাম নেওয়া বন্ধ" করুন।`;
