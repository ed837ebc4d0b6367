/*
 * Shows one payment for a course with what is needed to judge it, and opens the dialogs that
 * approve or refuse it. The request comes from the place's row, and its amounts are derived anew
 * by purchaseFacts wherever they are needed, so the heading, the warning and the proof agree. The
 * card changes nothing itself: its buttons pass the request and the bound decide on to a dialog.
 */
import {
  Check,
  type LucideIcon,
  MessageCircleMore,
  Phone,
  Tag,
  User,
  Users,
  Wallet,
  X,
} from 'lucide-react';
import type { ReactNode } from 'react';
import { Button } from '../../../kit/look/button';
import { Icon } from '../../../kit/look/icon';
import { Box, Card, Column, Row } from '../../../kit/look/layout';
import { Pill } from '../../../kit/look/pill';
import { Text } from '../../../kit/look/text';
import { usePage } from '../../../kit/page/page_context';
import { spacedMoney } from '../../../util/money';
import { asFlag, asId, asList, asMap, asText, type RecordMap } from '../../../util/parse';
import { StudentProfileButton } from '../../shared/accounts/student_profile_button';
import { CopyField } from '../../shared/copy_field';
import { DecisionFoot } from '../../shared/decisions/decision_foot';
import type { Place } from '../../shared/decisions/payment_places';
import { approvePurchase, type Decide, refusePurchase } from './decide_purchase';
import { decidedFacts, methodLabel, purchaseFacts, seatLine } from './purchase_facts';
import { ScreenshotThumb } from './screenshot_thumb';

/**
 * The decide given here must be bound to the request in place.row, since the card sends that row
 * along with it to the dialogs.
 */
interface Props {
  place: Place;
  word: string;
  decide: Decide;
}

/** A payment for a course with all that tells whether it has arrived, and the two answers to it. */
export function PurchaseRequestCard({ place, word, decide }: Props) {
  // Taken during render because hooks may not run inside a press. The functions that open the
  // dialogs are no components, so they get the page as an argument.
  const page = usePage();
  const request = place.row;
  // A request without a user gives an empty map here, and the name and number then show their
  // placeholders.
  const buyer = asMap(request.user);
  // isShort needs both an amount and an expected amount of at least 1. A buyer who named no amount
  // therefore gets no warning, and neither does a group whose price is unknown.
  const { seats, expected, isShort } = purchaseFacts(request);

  // The warning names the course's price for a single seat and the package's for a group. With
  // 1200 paid for 3 seats that cost 1500, it speaks of the package for 3 and of 1500.
  return (
    <Card gap={10} data-key={`purchase-${request.id}`}>
      <Head request={request} />
      {isShort && (
        <Text size={13.5} color="red">
          {seats < 2
            ? `⚠️ কোর্সের দাম ${spacedMoney(expected)} — কম টাকা এসেছে`
            : `⚠️ ${seats} জনের প্যাকেজের দাম ${spacedMoney(expected)} — কম টাকা এসেছে`}
        </Text>
      )}
      <Row gap={8}>
        <Icon of={User} size={17} color="muted" />
        <Row gap={[2, 12]} wrap grow>
          <CopyField value={buyer.name} label="নাম" placeholder="—" bold />
          <CopyField value={buyer.mobile} label="মোবাইল" placeholder="নম্বর নেই" />
        </Row>
        <StudentProfileButton
          userId={asId(buyer.id)}
          senderNumber={asText(request.sender_number) || null}
        />
      </Row>
      <Proof request={request} />
      {asFlag(request.has_screenshot) && (
        // The key loads the picture anew when the request has changed: the buyer may have sent another one.
        <ScreenshotThumb key={JSON.stringify(decidedFacts(request))} id={request.id} />
      )}
      <DecisionFoot kind="COURSE" place={place} word={word}>
        <Box grow>
          <Button
            kind="outlined"
            color="red"
            icon={<X size={18} />}
            onPress={() => refusePurchase(page, { request, decide })}
          >
            বাতিল
          </Button>
        </Box>
        <Box grow>
          <Button
            fill="teal"
            icon={<Check size={18} />}
            onPress={() => approvePurchase(page, { request, decide })}
          >
            অনুমোদন
          </Button>
        </Box>
      </DecisionFoot>
    </Card>
  );
}

/**
 * Without seat_rows there are no lines. An entry that is no map is read as an empty one and still
 * gives a line, so the number of lines follows the list.
 */
const seatLines = ({ seat_rows }: RecordMap): string[] =>
  asList(seat_rows).map((row) => seatLine(asMap(row)));

/** What was bought, and how much came for it. */
function Head({ request }: { request: RecordMap }) {
  // If no amount was named, the pill shows the course's price instead: amount 0 and price 500 show
  // 500. That price can't appear in red, because isShort is false for an amount below 1.
  const { amount, price, isShort } = purchaseFacts(request);
  return (
    <Row gap={10} align="start">
      <Text heading={3} grow>
        {asText(asMap(request.course).title) || 'কোর্স'}
      </Text>
      <Pill
        size={14}
        color={isShort ? 'red' : 'deep-gold'}
        background={isShort ? undefined : 'gold-wash'}
      >
        {spacedMoney(amount < 1 ? price : amount)}
      </Pill>
    </Row>
  );
}

/** What to compare with the account. */
function Proof({ request }: { request: RecordMap }) {
  // For a group, expected is read from the request's own expected_amount and not multiplied from
  // the course's price.
  const { seats, expected } = purchaseFacts(request);
  // Trimmed first, so a note of blanks draws no line and a transaction id of blanks shows the
  // dash.
  const [txn, note] = [asText(request.txn_id).trim(), asText(request.note).trim()];
  // The group line appears from two seats on. Its seat lines are keyed by their own text, which
  // begins with the seat number, so they stay distinct as long as the numbers differ.
  return (
    <Column gap={6}>
      {seats > 1 && (
        <Line icon={Users}>
          <Text size={13.5}>{`${seats} জনের প্যাকেজ • প্রাপ্য ${spacedMoney(expected)}`}</Text>
          {seatLines(request).map((line) => (
            <Text key={line} note>
              {line}
            </Text>
          ))}
        </Line>
      )}
      <Line icon={Wallet}>
        <Text size={13.5}>{`${methodLabel(request)} • ${asText(request.date_label)}`}</Text>
      </Line>
      <Line icon={Phone}>
        <Row gap={4}>
          <Text size={13.5} whole>
            {'প্রেরক: '}
          </Text>
          <CopyField value={request.sender_number} label="প্রেরকের নম্বর" placeholder="—" />
        </Row>
      </Line>
      <Line icon={Tag}>
        <Text size={13.5} selectable>{`TrxID: ${txn || '—'}`}</Text>
      </Line>
      {note && (
        <Line icon={MessageCircleMore}>
          <Text size={13.5}>{note}</Text>
        </Line>
      )}
    </Column>
  );
}

/**
 * The children stand in a column beside one icon, which lets the group line stack its seats under
 * the package's text.
 */
const Line = ({ icon, children }: { icon: LucideIcon; children: ReactNode }) => (
  <Row gap={8} align="start">
    <Box padding={[2, 0]}>
      <Icon of={icon} size={17} color="muted" />
    </Box>
    <Column grow gap={2}>
      {children}
    </Column>
  </Row>
);
