/*
 * Draws the fields for the message and the name of the campaign, with a running count of
 * characters and SMS segments. Both texts belong to the parent: each keystroke goes out through a
 * callback and comes back as a prop. The count is made here in the browser at each render, without
 * a request, apart from the backend's estimate.
 */
import { useRef } from 'react';
import { Chip, ChipRow } from '../../../kit/fields/chips';
import type { TextFieldHandle } from '../../../kit/fields/field_handle';
import { TextField } from '../../../kit/fields/text_field';
import { Card } from '../../../kit/look/layout';
import { Pill } from '../../../kit/look/pill';
import { Text } from '../../../kit/look/text';
import { bn } from '../../../util/digits';
import { seg } from '../../../util/sms_segments';
import { CardLabel } from '../card_label';

/** The backend puts each person's name in its place. */
const NAME = '{name}';

interface Props {
  message: string;
  onMessage: (message: string) => void;
  name: string;
  onName: (name: string) => void;
}

/** What is written, and how many SMS that takes. */
export function MessageCard({ message, onMessage, name, onName }: Props) {
  // Lets the chip put the placeholder in through the field itself, so the new text takes the same
  // way as typed text. It is null until the field is mounted, hence the optional call.
  const field = useRef<TextFieldHandle>(null);
  // Counts the text as it stands in the field: with the placeholder instead of a real name, and
  // with outer blanks, which are trimmed before sending. The segment pill turns amber from the
  // second segment on.
  const { characters, segments, unicode } = seg(message);
  return (
    <Card gap={12}>
      <CardLabel
        title="১. বার্তা"
        hint="বাংলায় লিখলে ৭০ অক্ষরে এক সেগমেন্ট, ইংরেজি/বাংলিশে ১৬০ — অর্থাৎ একই কথা বাংলায় প্রায় আড়াই গুণ দামি।"
      />
      <TextField
        ref={field}
        aria-label="বার্তা"
        hint="Kelvano: ei Shukrobar notun model test. Register: example.com"
        lines={[3, 8]}
        limit={1000}
        value={message}
        onChange={onMessage}
      />
      <ChipRow keepFocus>
        <Pill color="grey">{`${bn(characters)} অক্ষর`}</Pill>
        <Pill color={segments > 1 ? 'amber' : 'grey'}>{`${bn(segments)} সেগমেন্ট`}</Pill>
        {unicode && <Pill color="amber">বাংলা — খরচ বেশি</Pill>}
        <Chip onPress={() => field.current?.insert(NAME)}>{`${NAME} বসান`}</Chip>
      </ChipRow>
      <Text note>{`${NAME} লিখলে প্রত্যেকের নাম বসে যাবে (নাম না থাকলে "শিক্ষার্থী")।`}</Text>
      <TextField
        label="ক্যাম্পেইনের নাম (ঐচ্ছিক)"
        helper="না দিলে বার্তার প্রথম কথাগুলোই নাম হয়ে যাবে।"
        value={name}
        onChange={onName}
      />
    </Card>
  );
}
