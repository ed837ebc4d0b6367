/*
 * Draws one seat of a group as a card and, while nobody uses it, the ways to hand it over. SeatRow
 * works out title, colour and marks from status and is_taken. HandOut follows for a seat that is
 * neither taken nor revoked, with the key, a ready message and the number. sendSeat tries the link
 * first and falls back to the clipboard. No state is kept here: everything is drawn from the seat
 * passed in.
 */
import { CircleCheck, Copy, MessageCircle } from 'lucide-react';
import { openOutside } from '../../device/links';
import { copyToClipboard } from '../../kit/layers/copy_text';
import { showSnack } from '../../kit/layers/messenger';
import type { Color } from '../../kit/look/box';
import { Button } from '../../kit/look/button';
import { Icon } from '../../kit/look/icon';
import { Card, Column, Row } from '../../kit/look/layout';
import { Pill } from '../../kit/look/pill';
import { Text } from '../../kit/look/text';
import type { PageRoute } from '../../kit/page/navigator';
import { usePage } from '../../kit/page/page_context';
import { bn } from '../../util/digits';
import { asFlag, asText, type JsonMap } from '../../util/parse';

/**
 * Missing or blank values come out as an empty string, so a plain truth check is enough to leave a
 * part out.
 */
const textOf = (value: unknown) => asText(value).trim();

/**
 * The order decides: a revoked seat stays muted even with is_taken set, and taken wins over
 * PENDING. What is none of the three gets brand.
 */
function colorOf(seat: JsonMap): Color {
  if (seat.status === 'REVOKED') return 'muted';
  if (asFlag(seat.is_taken)) return 'teal';
  return seat.status === 'PENDING' ? 'deep-gold' : 'brand';
}

/** One seat: who has it, or how it is given to somebody. */
export function SeatRow({ seat, onAssign }: { seat: JsonMap; onAssign?: () => unknown }) {
  const isRevoked = seat.status === 'REVOKED';
  const isTaken = asFlag(seat.is_taken);
  const mobile = textOf(seat.mobile);
  // The first match wins. A seat not yet taken shows the number it was assigned to as its title;
  // once taken, the user's name moves there and the number goes into the note below. A taken seat
  // without a name still says that it is in use.
  const title = isRevoked
    ? 'বাতিল'
    : isTaken
      ? textOf(seat.user_name) || 'ব্যবহার হচ্ছে'
      : mobile || 'এখনো কাউকে দেওয়া হয়নি';
  return (
    <Card padding={14} gap={10}>
      <Row gap={10}>
        <Pill color={colorOf(seat)} size={15}>
          {bn(seat.seat_no)}
        </Pill>
        <Column grow>
          <Text weight={600} color={isRevoked ? 'muted' : undefined}>
            {title}
          </Text>
          {isTaken && mobile && <Text note>{mobile}</Text>}
        </Column>
        {seat.status === 'PENDING' ? (
          <Text size={13} weight={600} color="deep-gold" whole>
            অপেক্ষমাণ
          </Text>
        ) : (
          isTaken && <Icon of={CircleCheck} size={20} color="teal" />
        )}
      </Row>
      {!isTaken && !isRevoked && <HandOut seat={seat} mobile={mobile} onAssign={onAssign} />}
    </Card>
  );
}

/** The key, the message to send it with, and the number. */
function HandOut(props: { seat: JsonMap; mobile: string; onAssign?: () => unknown }) {
  const { seat, mobile, onAssign } = props;
  const page = usePage();
  // Each may be empty and governs its own part: without code there is no key row, without message
  // no send button, and without url that button offers to copy the message instead of opening
  // WhatsApp.
  const [code, message, url] = [seat.code, seat.share_text, seat.share_url].map(textOf);
  return (
    <>
      {code && (
        <Row gap={8} padding={[4, 4, 4, 14]} background="neutral-wash" radius={10}>
          <Text mono size={16} spacing={1.5} selectable grow>
            {code}
          </Text>
          <Button
            kind="text"
            icon={<Copy size={18} />}
            onPress={() => copyToClipboard(page, code, { label: 'কী', okMessage: 'কী কপি হয়েছে' })}
          >
            কপি
          </Button>
        </Row>
      )}
      {message && (
        <Column gap={4}>
          <Button
            kind="brand"
            icon={url ? <MessageCircle size={18} /> : <Copy size={18} />}
            onPress={() => sendSeat(page, url, message)}
          >
            {url ? 'WhatsApp-এ পাঠান' : 'বার্তাটি কপি করুন'}
          </Button>
          {!mobile && <Text note>নম্বর বসালে সরাসরি তাঁর WhatsApp-এ পাঠানো যাবে।</Text>}
        </Column>
      )}
      {onAssign && (
        <Row justify="center">
          <Button kind="text" onPress={onAssign}>
            {mobile ? 'নম্বর বদলান' : 'নম্বর বসান'}
          </Button>
        </Row>
      )}
    </>
  );
}

/** Opens the app that sends the message; where none opens, the person gets it to send it themselves. */
async function sendSeat(page: PageRoute, url = '', message = ''): Promise<void> {
  // Ends here when openOutside reports that something opened. An empty url goes straight on to
  // copying.
  if (url && openOutside(url)) return;
  // The snack says that the message has been copied, so it has to wait for the copy to succeed.
  if (await copyToClipboard(page, message, { label: 'বার্তা', quiet: true })) {
    showSnack('বার্তাটি কপি হয়েছে — যাকে দিচ্ছেন তাঁকে পাঠিয়ে দিন');
  }
}
