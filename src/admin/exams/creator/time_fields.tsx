/*
 * Lets an author choose between an exam that opens on a day and one that all take at a set moment.
 * The draft belongs to the caller: each field sends up just the part that it changes, and the new
 * value comes back through the props. The live switch decides which group of fields is shown above
 * or below it. Turning it sends nothing but isLive, so the values of the group that disappears are
 * not cleared here.
 */
import { Radio } from 'lucide-react';
import { NumberField } from '../../../kit/fields/number_field';
import { Switch } from '../../../kit/fields/switch';
import { useSettled } from '../../../kit/fields/use_settled';
import { Icon } from '../../../kit/look/icon';
import { Box, Row } from '../../../kit/look/layout';
import { Text } from '../../../kit/look/text';
import { usePage } from '../../../kit/page/page_context';
import { DateField } from '../../../kit/pickers/date_field';
import { timeOf } from '../../../kit/pickers/day_range';
import { shortMoment } from '../../../util/dates';
import { ExamEndField } from '../fields/exam_end_field';
import { pickExamStart } from '../record/exam_start';
import type { ExamDraft } from './exam_draft';
import { pickLiveStart } from './pick_times';

interface Props {
  draft: ExamDraft;
  /**
   * Takes a part of the draft, which the owner has to merge into the rest; fields left out of the
   * part are meant to stay as they are.
   */
  onChange: (part: Partial<ExamDraft>) => void;
}

/** When the exam can be taken: from a day and time on, or by all at one moment. */
export function TimeFields({ draft, onChange }: Props) {
  // The fields above the switch change a moment later, so that the switch stays under the finger.
  const isLive = useSettled(draft.isLive);
  // Both groups follow the settled value, while the switch itself reads draft.isLive and so
  // answers at once. Mixing the two values between the groups could show both or neither for a
  // moment.
  return (
    <>
      {!isLive && <DayFields draft={draft} onChange={onChange} />}
      <Switch
        leading={<Icon of={Radio} size={20} color="red" />}
        label="লাইভ কুইজ (নির্দিষ্ট সময়ে)"
        note="নির্ধারিত সময়ে শুরু হবে; ড্যাশবোর্ডে কাউন্টডাউন দেখাবে"
        on={draft.isLive}
        onChange={(isLive) => onChange({ isLive })}
      />
      {isLive && <LiveFields draft={draft} onChange={onChange} />}
    </>
  );
}

function DayFields({ draft, onChange }: Props) {
  const page = usePage();
  const { opensAt, startTime, end } = draft;
  const pick = async () => {
    const picked = await pickExamStart(page, opensAt, startTime);
    // Day and time go up together, so that startTime matches the clock time within opensAt.
    // Clearing the date later resets opensAt alone; the old startTime is then handed to the next
    // pick.
    if (picked) onChange({ opensAt: picked, startTime: timeOf(picked) });
  };
  return (
    <>
      <DateField
        label="পরীক্ষার তারিখ"
        text={opensAt ? `${shortMoment(opensAt)} থেকে` : 'তারিখ ও শুরুর সময় দিন'}
        onPress={pick}
        onClear={opensAt ? () => onChange({ opensAt: null }) : undefined}
        clearLabel="তারিখ মুছে দিন"
      />
      <ExamEndField end={end} start={opensAt} onChange={(end) => onChange({ end })} />
      <Text note>
        {opensAt
          ? 'নির্ধারিত সময়ে নিজে থেকেই চালু হবে। শেষ সময় না দিলে ঐ দিনের রাত ১২টায় আর্কাইভে যাবে।'
          : 'তারিখ না দিলে এখনই চালু হবে। শেষ সময় না দিলে আজ রাত ১২টা পর্যন্ত চলবে।'}
      </Text>
    </>
  );
}

/**
 * Shown as the text while liveAt is null. Once a moment is chosen the text becomes that moment,
 * and this same wording moves to aria-label so that the field still has a name.
 */
const PICK_START = 'শুরুর সময় নির্বাচন করুন';

function LiveFields({ draft, onChange }: Props) {
  const page = usePage();
  const { liveAt, liveMinutes } = draft;
  const pick = async () => {
    const picked = await pickLiveStart(page, liveAt);
    // A picker closed without an answer changes nothing. The length of the window is kept apart in
    // liveMinutes and is not touched by a new start.
    if (picked) onChange({ liveAt: picked });
  };
  return (
    <>
      <Row gap={10} align="start">
        <Box grow>
          <DateField
            // The placeholder serves as the name while no time is chosen.
            aria-label={liveAt ? PICK_START : undefined}
            text={liveAt ? shortMoment(liveAt) : PICK_START}
            onPress={pick}
          />
        </Box>
        <Box width={120}>
          <NumberField
            label="উইন্ডো (মিনিট)"
            helper="যত মিনিট খোলা"
            value={liveMinutes}
            onChange={(liveMinutes) => onChange({ liveMinutes })}
          />
        </Box>
      </Row>
      <Text note>শিক্ষার্থীরা শুরুর সময় থেকে "উইন্ডো" মিনিট পর্যন্ত অংশ নিতে পারবে।</Text>
    </>
  );
}
