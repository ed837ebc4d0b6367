/*
 * One offer's record is laid out as a card, with its figures, notes, reminders, link and buttons.
 * The card keeps no state and makes no request. Fields are converted where they are read, as the
 * record is loosely typed, and the small components below get either a converted value or the
 * whole offer. Goal and ExamNote may draw nothing at all. List, edit and test are left to the
 * caller through the three handlers, while the link is opened from here.
 */
import { CalendarDays, ExternalLink, Pencil, Send, Users } from 'lucide-react';
import { openLink } from '../../kit/layers/open_link';
import { Button, IconButton } from '../../kit/look/button';
import { Box, Card, Column, Row } from '../../kit/look/layout';
import { Pill } from '../../kit/look/pill';
import { ProgressBar } from '../../kit/look/progress_bar';
import { Text } from '../../kit/look/text';
import { bn } from '../../util/digits';
import { asInt, asText, type JsonMap, type RecordMap } from '../../util/parse';
import { LinkBox } from '../shared/link_box';
import { goalLine } from './goal_line';
import { STATUSES } from './status';

interface Props {
  /**
   * A record and not just a map, as its `id` goes into the data keys that tell one card's parts
   * from another's.
   */
  offer: RecordMap;
  /**
   * The handlers get no arguments, so the caller has to bind the offer to each of them.
   */
  onList: () => void;
  onEdit: () => void;
  onTest: () => void;
}

/** One offer: how many have signed up, what they will hear, and the page that brings them. */
export function OfferCard({ offer, onList, onEdit, onTest }: Props) {
  const { id } = offer;
  // A count that is missing or no number becomes 0, and the `> 0` tests below then leave out
  // today's sign-ups and the clicks. Without the fallback these comparisons would meet null.
  const count = (name: string) => asInt(offer[name]) ?? 0;
  const url = asText(offer.url);
  return (
    <Card gap={12} data-key={`offer-${id}`}>
      <Row gap={10} align="start">
        <Text heading={2} grow>
          {asText(offer.title)}
        </Text>
        <Status value={asText(offer.status) || 'OPEN'} />
      </Row>
      {offer.starts_label != null && (
        <Row gap={8}>
          <CalendarDays size={18} />
          <Text grow>{`পরীক্ষা: ${asText(offer.starts_label)}`}</Text>
        </Row>
      )}
      <Row gap={[2, 8]} align="baseline" wrap data-key={`offer-count-${id}`}>
        <Text size={30} weight={800} color="primary" height={1.2}>
          {bn(count('signups'))}
        </Text>
        <Text>জন নাম লিখিয়েছেন</Text>
        {count('today') > 0 && <Text weight={700} color="teal">{`আজ +${bn(count('today'))}`}</Text>}
      </Row>
      <Goal signups={count('signups')} goal={count('goal')} />
      {asText(offer.gift) && <Text>{`🎁 ${asText(offer.gift)}`}</Text>}
      <ExamNote offer={offer} />
      <Column gap={4}>
        <Text heading={3}>রিমাইন্ডার</Text>
        <Reminder name="১. আগের দিন — " of={offer} which="r1" />
        <Reminder name="২. পরীক্ষার দিন — " of={offer} which="r2" />
        {count('clicked') > 0 && <Text note>{`লিংকে চেপে ঢুকেছেন ${bn(count('clicked'))} জন`}</Text>}
      </Column>
      <LinkBox
        link={url}
        okMessage="লিংক কপি হয়েছে — Facebook-এ পেস্ট করুন"
        data-key={`offer-copy-${id}`}
      >
        <IconButton
          icon={<ExternalLink size={19} />}
          label="পাতাটা খুলে দেখুন"
          onPress={() => openLink(url)}
        />
      </LinkBox>
      <Row gap={8} wrap>
        <Button fit icon={<Users size={18} />} onPress={onList} data-key={`offer-list-${id}`}>
          তালিকা
        </Button>
        <Button
          kind="outlined"
          fit
          icon={<Pencil size={18} />}
          onPress={onEdit}
          data-key={`offer-edit-${id}`}
        >
          সম্পাদনা
        </Button>
        <Button kind="outlined" fit icon={<Send size={18} />} onPress={onTest}>
          নিজের নম্বরে পরখ
        </Button>
      </Row>
    </Card>
  );
}

function Status({ value }: { value: string }) {
  // A status that is not in STATUSES is shown by its raw value in the muted colour. An empty one
  // does not get here, as the card has turned it into OPEN.
  const known = STATUSES.find((status) => status.value === value);
  return (
    <Pill size={12} color={known?.color ?? 'muted'}>
      {known?.label ?? value}
    </Pill>
  );
}

function Goal({ signups, goal }: { signups: number; goal: number }) {
  // An offer without a goal arrives with 0. Leaving here also keeps the two divisions by the goal,
  // for the bar and in `goalLine`, from dividing by zero.
  if (goal <= 0) return null;
  // The same comparison as in `goalLine`, so that the bold teal comes together with the words for
  // a reached goal. At 499 of 500 both still say no; at 500 both change. Alter one and the other
  // has to follow.
  const isReached = signups >= goal;
  return (
    <Column gap={6}>
      <ProgressBar value={signups / goal} height={8} label="লক্ষ্য" />
      <Text size={13.5} weight={isReached ? 700 : undefined} color={isReached ? 'teal' : 'muted'}>
        {goalLine(signups, goal)}
      </Text>
    </Column>
  );
}

/** Warns of what keeps people from getting into the offer's exam. */
function ExamNote({ offer: { exam, exam_warning } }: { offer: JsonMap }) {
  // The warning comes first, so it is shown whether or not an exam is attached.
  if (asText(exam_warning)) {
    return (
      <Box background="orange-wash" radius={10} padding={[10, 12]}>
        <Text color="deep-orange">{asText(exam_warning)}</Text>
      </Box>
    );
  }
  // Reached without a warning: an attached exam then needs no note. The loose comparison takes
  // both null and undefined for no exam.
  if (exam != null) return null;
  return (
    <Box background="neutral-wash" radius={10} padding={[10, 12]}>
      <Text note>
        আসল পরীক্ষা এখনো জোড়া হয়নি। পরীক্ষা তৈরি হলে "সম্পাদনা"-য় জুড়ে দিন — তখন রিমাইন্ডারের লিংকে চেপে সরাসরি
        পরীক্ষায় ঢুকবে।
      </Text>
    </Box>
  );
}

/** When a reminder goes out, and how many it has reached. */
function Reminder(props: { name: string; of: JsonMap; which: 'r1' | 'r2' }) {
  const { name, of, which } = props;
  // `which` is the prefix of the fields: r1 reads `r1_due`, `r1_sent` and `r1_failed`. Without a
  // due time the reminder reads as off, but its counts are tested separately and still appear when
  // above zero.
  const due = of[`${which}_due`];
  // The order of the two endings decides which count is `sent` and which is `failed`. Both are
  // numbers, as a missing one becomes 0; the `!` below only tells the type checker so.
  const [sent, failed] = ['sent', 'failed'].map((end) => asInt(of[`${which}_${end}`]) ?? 0);
  return (
    <Text>
      <Text inline weight={600}>
        {name}
      </Text>
      {due == null ? 'বন্ধ' : asText(due)}
      {sent! > 0 && <Text inline color="teal">{` · গেছে ${bn(sent)}`}</Text>}
      {failed! > 0 && <Text inline color="error">{` · যায়নি ${bn(failed)}`}</Text>}
    </Text>
  );
}
