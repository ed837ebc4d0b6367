import { asFlag, asInt, asMap, asText, type JsonMap } from '../../../util/parse';

/** What the money of a purchase request tells. */
export function purchaseFacts(request: JsonMap) {
  const amount = asInt(request.amount) ?? 0;
  const price = asInt(asMap(request.course).price) ?? 0;
  const seats = asInt(request.seats) ?? 1;
  // A group's price stands only in the request. Where it is missing, no amount is expected.
  const expected = asInt(request.expected_amount) ?? (seats < 2 ? price : 0);
  const isShort = amount >= 1 && expected >= 1 && amount < expected;
  return { amount, price, seats, expected, isShort };
}

const METHODS = new Map<string, string>([
  ['nagad', 'নগদ'],
  ['rocket', 'রকেট'],
  ['cash', 'ক্যাশ'],
  ['other', 'অন্য'],
]);

export const methodLabel = ({ method }: JsonMap): string => METHODS.get(asText(method)) ?? 'বিকাশ';

/** One seat of a group: who has it, or will. */
export function seatLine({ seat_no, user_name, mobile }: JsonMap): string {
  const [name, number] = [asText(user_name), asText(mobile)];
  const holder = name && number ? `${name} (${number})` : name || number;
  return `${asText(seat_no)}. ${holder || 'এখনো কাউকে দেওয়া হয়নি'}`;
}

/**
 * The facts that a purchase is decided by. If one of them has changed since the card was shown, nothing is
 * sent.
 */
export function decidedFacts(request: JsonMap) {
  const [buyer, course] = [asMap(request.user), asMap(request.course)];
  const { amount, seats, expected } = purchaseFacts(request);
  const text = (name: string) => asText(request[name]).trim();
  return {
    buyer: [asText(buyer.name), asText(buyer.mobile)],
    course: asText(course.title),
    money: [amount, seats, expected],
    proof: [methodLabel(request), text('sender_number'), text('txn_id'), text('note')],
    hasScreenshot: asFlag(request.has_screenshot),
  };
}
