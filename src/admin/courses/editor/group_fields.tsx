/*
 * Edits the group-purchase part of a course draft: a list of tiers, each a number of buyers with a
 * total price, and an optional moment at which the offer ends. No state is kept here: each change
 * leaves through the curried `set`, and the new values come back in `draft` on the next render.
 * TierRow reports just the field that changed, and GroupFields merges it into a new array. While
 * the surrounding Sending context is 'running', the buttons and the date field are disabled.
 */
import { Plus, Users, X } from 'lucide-react';
import { useContext } from 'react';
import { NumberField } from '../../../kit/fields/number_field';
import { showSnack } from '../../../kit/layers/messenger';
import { Button, IconButton, Sending } from '../../../kit/look/button';
import { Box, Divider, Row } from '../../../kit/look/layout';
import { Text } from '../../../kit/look/text';
import { usePage } from '../../../kit/page/page_context';
import { DateField } from '../../../kit/pickers/date_field';
import { pickMoment } from '../../../kit/pickers/pickers';
import { DAY, isoTime, shortDay } from '../../../util/dates';
import { CardHead } from '../../shared/card_head';
import { sampleTiers, type Tier, withNewTier } from './course_draft';
import type { DraftProps } from './package_fields';

/**
 * Used both as the time the picker starts with and as its dismissedTime, so the two stay equal.
 */
const EVENING = { hour: 20, minute: 0 };

/** What several pay who buy together, and until when. */
export function GroupFields({ draft, set }: DraftProps) {
  const page = usePage();
  const { tiers, offerEnds } = draft;
  // Tiers are changed and removed by object identity, not by key, so the handlers must get the
  // very objects that stand in the current draft. A copied tier would match none, and the change
  // would be lost.
  const setTiers = set('tiers');
  const isSaving = useContext(Sending) === 'running';

  const fillIn = () => {
    // Replaces the whole list, tiers typed by hand included. Where the price yields no samples,
    // the tiers stay as they are and a snack asks for the price first.
    const samples = sampleTiers(draft.price);
    if (samples) setTiers(samples);
    else showSnack('আগে দাম দিন');
  };
  const pickEnd = async () => {
    const now = Date.now();
    // Opened on 10 March, the picker starts at 14 March and accepts 9 March up to 730 days ahead.
    const picked = await pickMoment(page, {
      stored: offerEnds,
      start: new Date(now + 4 * DAY),
      startTime: EVENING,
      first: new Date(now - DAY),
      last: new Date(now + 730 * DAY),
      dismissedTime: EVENING,
    });
    // An empty answer keeps the stored end. Removing it goes through onClear, which sets null.
    if (picked) set('offerEnds')(picked);
  };

  return (
    <>
      <Divider />
      <CardHead small icon={Users} color="teal" title="গ্রুপ প্যাকেজ">
        <Button kind="text" small fit disabled={isSaving} onPress={fillIn}>
          নমুনা ১·২·৩
        </Button>
      </CardHead>
      <Text note>
        {
          'কয় জনে মিলে কিনলে কত টাকা। খালি রাখলে কোর্সটি শুধু একা কেনা যাবে। ১ জনের ধাপ না দিলে উপরের "দাম" ঘরটাই ধরা হয়।'
        }
      </Text>
      {tiers.map((tier) => (
        <TierRow
          key={tier.key}
          tier={tier}
          disabled={isSaving}
          onChange={(part) =>
            setTiers(tiers.map((one) => (one === tier ? { ...tier, ...part } : one)))
          }
          onRemove={() => setTiers(tiers.filter((one) => one !== tier))}
        />
      ))}
      <Button
        kind="text"
        small
        fit
        icon={<Plus size={18} />}
        disabled={isSaving}
        onPress={() => setTiers(withNewTier(tiers))}
      >
        ধাপ যোগ করুন
      </Button>
      <DateField
        small
        label="অফার শেষ (ঐচ্ছিক)"
        text={offerEnds ? `${shortDay(offerEnds)} ${isoTime(offerEnds)}` : 'সময়সীমা নেই'}
        disabled={isSaving}
        onPress={pickEnd}
        onClear={offerEnds ? () => set('offerEnds')(null) : undefined}
        clearLabel="সরান"
      />
    </>
  );
}

const TierRow = (props: {
  tier: Tier;
  disabled: boolean;
  /**
   * Gets one changed field, such as { seats }. The parent spreads it over the old tier, so `key`
   * survives and React keeps the same row while somebody types.
   */
  onChange: (part: Partial<Tier>) => void;
  onRemove: () => void;
}) => (
  <Row gap={8} align="start">
    <Box grow minWidth={80}>
      <NumberField
        small
        label="কয় জন"
        value={props.tier.seats}
        onChange={(seats) => props.onChange({ seats })}
      />
    </Box>
    <Box grow={2}>
      <NumberField
        small
        label="মোট দাম (৳)"
        value={props.tier.price}
        onChange={(price) => props.onChange({ price })}
      />
    </Box>
    <IconButton
      icon={<X size={20} />}
      label="সরান"
      color="red"
      disabled={props.disabled}
      onPress={props.onRemove}
    />
  </Row>
);
