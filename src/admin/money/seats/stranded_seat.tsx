/*
 * Draws one unclaimed seat as a card with its number, course and buyer, and offers to send its
 * key, copy it or correct the number. Sending asks `keyLink` for a WhatsApp link and falls back to
 * copying the message where there is no link or it can't be opened. The copy button takes the same
 * message, or the bare code where there is none. Editing is left to the parent through `onEdit`.
 */
import { Copy, MessageCircle, Pencil } from 'lucide-react';
import { openOutside } from '../../../device/links';
import { copyToClipboard } from '../../../kit/layers/copy_text';
import { IconButton } from '../../../kit/look/button';
import { Card, Column, Row } from '../../../kit/look/layout';
import { Pill } from '../../../kit/look/pill';
import { Text } from '../../../kit/look/text';
import { usePage } from '../../../kit/page/page_context';
import { asFlag, asText, type RecordMap } from '../../../util/parse';
import { keyLink } from './key_message';

const COPIED = 'বার্তাটি কপি হয়েছে';

/** One seat that nobody has, and three ways to give it to somebody. */
export function StrandedSeat({ seat, onEdit }: { seat: RecordMap; onEdit: () => unknown }) {
  const page = usePage();
  // Decides the pill's colour, the headline and whether the WhatsApp button is there. It rests on
  // the seat's own flag and not on the length of `mobile`, so `send` still has to deal with a
  // number too short for a link.
  const hasNumber = !asFlag(seat.no_mobile);
  // A missing buyer shows as a dash, while a missing activation label stays empty and drops its
  // part of the line.
  const [buyer, activated] = [asText(seat.buyer) || '—', asText(seat.activated_label)];
  const copy = (text: unknown, okMessage = COPIED) =>
    copyToClipboard(page, asText(text), { label: 'বার্তা', okMessage });
  const send = () => {
    const link = keyLink(seat);
    // Ten digits or fewer give no link, so the message is copied for sending by hand.
    if (link === null) return copy(seat.share_text);
    // A falsy answer counts as not opened. The copy then brings its own words, which tell why
    // WhatsApp didn't appear.
    return openOutside(link) || copy(seat.share_text, 'WhatsApp খোলা গেল না — বার্তা কপি হয়েছে');
  };
  return (
    <Card padding={[10, 6, 10, 14]} data-key={`seat-${seat.id}`}>
      <Row gap={[4, 12]} wrap justify="end">
        <Row gap={12} grow={99} minWidth={260}>
          <Pill color={hasNumber ? 'teal' : 'red'} size={15}>
            {asText(seat.seat_no)}
          </Pill>
          <Column grow gap={2}>
            <Text weight={600}>{hasNumber ? asText(seat.mobile) : 'নম্বরই বসানো হয়নি'}</Text>
            <Text note>
              {`${asText(seat.course)}\nক্রেতা ${buyer} • ${asText(seat.buyer_mobile)}`}
              {activated && ` • চালু ${activated}`}
            </Text>
          </Column>
        </Row>
        <Row>
          {hasNumber && (
            <IconButton
              icon={<MessageCircle size={21} />}
              label="WhatsApp-এ কী পাঠান"
              color="green"
              onPress={send}
            />
          )}
          <IconButton
            icon={<Copy size={20} />}
            label="কী কপি করুন"
            onPress={() => copy(seat.share_text ?? seat.code)}
          />
          <IconButton icon={<Pencil size={20} />} label="নম্বর শোধরান" onPress={onEdit} />
        </Row>
      </Row>
    </Card>
  );
}
