/*
 * Draws the card on which people are left out of a campaign, by group, by account or by typed
 * number. It holds no state of its own: what it shows comes from `choices`, and each control hands
 * `choose` only the field that it changes. The composer merges that into a new choices object, so
 * every change here also ends the estimate that was shown.
 */
import { ListX, UserMinus } from 'lucide-react';
import { Chip, ChipRow, MultiChips } from '../../../kit/fields/chips';
import { TextField } from '../../../kit/fields/text_field';
import { Button, IconButton } from '../../../kit/look/button';
import { Box, Card, Divider, Row } from '../../../kit/look/layout';
import { Pill } from '../../../kit/look/pill';
import { Text } from '../../../kit/look/text';
import { usePage } from '../../../kit/page/page_context';
import { bn } from '../../../util/digits';
import { numbersIn } from '../../../util/mobile_numbers';
import { asList, asMap, asText, type JsonMap, type RecordMap } from '../../../util/parse';
import { asCount } from '../../shared/figures';
import { CardLabel } from '../card_label';
import type { Choices } from './choices';
import { UserPicker } from './user_picker';

interface Props {
  options: JsonMap | undefined;
  choices: Choices;
  choose: (choices: Partial<Choices>) => void;
}

/** Who is left out, whatever the sources say. */
export function ExcludeCard({ options, choices, choose }: Props) {
  const page = usePage();
  const { withoutGroups, withoutPeople, withoutNumbers } = choices;
  // The options may not have come yet. The group chips are drawn only where this list has entries;
  // people and numbers can be left out without it.
  const groups = asList(options?.excludes).map(asMap);
  // Serves only the pill at the foot of the card, which is hidden at zero. What goes into the
  // choices is the text as it was typed, not the numbers found in it.
  const typed = numbersIn(withoutNumbers).length;
  const pick = async () => {
    // The picker starts from the people chosen so far because its answer replaces the whole list
    // and isn't added to it.
    const picked = await page.dialog<readonly RecordMap[]>(() => (
      <UserPicker selected={withoutPeople} />
    ));
    // A dialog that is closed without an answer changes nothing. An empty list is truthy, though,
    // so taking everybody out in the picker does clear the choice.
    if (picked) choose({ withoutPeople: picked });
  };
  // A person's chip is keyed and removed by `id`, as two people may share a name. Where the name
  // is blank the mobile number takes its place, so it then stands on both sides of the dot.
  return (
    <Card gap={12}>
      <CardLabel
        title="৫. কাদের বাদ দেব (ঐচ্ছিক)"
        hint={`যিনি কোর্সটা কিনেই ফেলেছেন, তাঁর কাছে "কিনুন" SMS যাওয়া মানে দুটো ক্ষতি — তাঁর বিরক্তি, আর আপনার নষ্ট টাকা।`}
      />
      {groups.length > 0 && (
        <MultiChips
          label="৫. কাদের বাদ দেব (ঐচ্ছিক)"
          choices={groups.map(({ key, label, count }) => ({
            value: asText(key),
            label: `${asText(label)} · ${bn(asCount(count))}`,
            fill: 'error',
          }))}
          values={withoutGroups}
          onChange={(keys) => choose({ withoutGroups: keys })}
        />
      )}
      <Text note height={1.5}>
        {`"কোর্স কিনেছেন" — টাকা দিয়ে কেনা, গ্রুপের আসনে বসানো, আর যে নম্বর থেকে টাকা এসেছে — তিনটেই ধরা পড়ে। অ্যাকাউন্টে মোবাইল না থাকলেও (ইমেইলে নিবন্ধন) তাই আর ফাঁক থাকে না।`}
      </Text>
      <Divider />
      <Row gap={8}>
        <Box grow>
          <Button kind="outlined" icon={<UserMinus size={18} />} onPress={pick}>
            {withoutPeople.length > 0
              ? `${bn(withoutPeople.length)} জন বাছা আছে — বদলান`
              : 'ব্যবহারকারী বেছে বাদ দিন'}
          </Button>
        </Box>
        {withoutPeople.length > 0 && (
          <IconButton
            icon={<ListX size={20} />}
            label="সব বাদের তালিকা খালি করুন"
            onPress={() => choose({ withoutPeople: [] })}
          />
        )}
      </Row>
      {withoutPeople.length > 0 && (
        <ChipRow>
          {withoutPeople.map((person) => (
            <Chip
              key={person.id}
              onRemove={() =>
                choose({ withoutPeople: withoutPeople.filter(({ id }) => id !== person.id) })
              }
            >
              {`${asText(person.name).trim() || asText(person.mobile)} · ${bn(asText(person.mobile))}`}
            </Chip>
          ))}
        </ChipRow>
      )}
      <TextField
        label="যে নম্বরগুলো বাদ (ঐচ্ছিক)"
        helper="অ্যাকাউন্ট নেই এমন নম্বরও এখানে বাদ দেওয়া যায়।"
        hint="01712345678, 01812345678"
        lines={[2, 6]}
        value={withoutNumbers}
        onChange={(text) => choose({ withoutNumbers: text })}
      />
      {typed > 0 && (
        <Row>
          <Pill color="error">{`${bn(typed)} টি নম্বর বাদ যাবে`}</Pill>
        </Row>
      )}
    </Card>
  );
}
