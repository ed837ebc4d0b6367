/*
 * Pins down the rules of an order: which tier it starts with, how member fields and the amount
 * follow a change of seats, what is refused, and what finally goes into the request. Orders are
 * immutable, so the tests chain the functions and look either at the order itself or at the
 * request made from it.
 */
import { describe, expect, it } from 'vitest';
import type { JsonMap } from '../../util/parse';
import {
  asksForMembers,
  asksForSelf,
  hasChoice,
  isProved,
  needNumbers,
  type Order,
  pickTier,
  purchaseOf,
  startOrder,
  tierPrice,
  withMember,
  withSelf,
} from './order';

/**
 * A hundred per seat, so a price tells its tier: 300 is the tier of three.
 */
const tier = (seats: number) => ({ seats, price: seats * 100 });
const group = (own: JsonMap = {}) => ({
  id: 1,
  price: 120,
  group_tiers: [tier(1), tier(3), tier(5)],
  ...own,
});
/**
 * The spaces matter: text of spaces alone has to count as blank.
 */
const blank = { method: 'bkash', sender: ' ', txnId: '', note: '  ', screenshot: null };
/**
 * The JSON round trip drops undefined fields, such as the missing screenshot, and keeps null ones.
 */
const sent = (order: Order) => JSON.parse(JSON.stringify(purchaseOf(order, blank)));

describe('the seats', () => {
  it('are one for oneself where a course has no tiers', () => {
    const order = startOrder({ id: 1, price: 500 });
    expect([hasChoice(order), tierPrice(order), order.amount]).toEqual([false, 500, '500']);
    expect(sent(order)).toMatchObject({ seats: 1, members: [], includeSelf: true, amount: 500 });
  });

  it('keep typed numbers when another tier or the own seat is chosen', () => {
    let order = startOrder(group(), 3);
    expect([order.seats, order.amount, order.members]).toEqual([3, '300', ['', '']]);
    // The order keeps ' 011 ' as typed, spaces included; purchaseOf trims it.
    order = withMember(withMember(order, 0, ' 011 '), 1, '012');
    // Five seats less one's own leave four fields, the two typed numbers first. The typed '7'
    // gives way to the price, '500'.
    order = pickTier({ ...order, amount: '7' }, 5);
    expect([order.amount, order.members]).toEqual(['500', ['011', '012', '', ''].with(0, ' 011 ')]);
    expect(sent(order)).toMatchObject({ members: ['011', '012'], seats: 5 });
    order = withSelf(order, false);
    // Giving up the own seat adds a fifth field; taking it back removes the last one.
    expect(order.members).toHaveLength(5);
    expect(withSelf(order, true).members).toHaveLength(4);
  });

  it('are one’s own again when only one is bought after all', () => {
    const forOthers = withMember(withSelf(startOrder(group(), 3), false), 0, '011');
    // One seat of a course not owned turns includeSelf on again, and 1 - 1 leaves no member, so
    // '011' is dropped.
    const order = pickTier(forOthers, 1);
    expect(sent(order)).toMatchObject({ seats: 1, members: [], includeSelf: true });
    expect(asksForMembers(order)).toBe(false);
  });

  it('are for others only, for who has the course already', () => {
    const order = startOrder(group({ unlocked: true }), 1);
    // The one-seat tier is not offered to an owner, so the wish for 1 falls to the tier of 3, with
    // all three seats for others.
    expect([order.seats, order.members.length, asksForSelf(order)]).toEqual([3, 3, false]);
    expect(order.tiers).toHaveLength(2);
    // No group tier is left here, so the single seat stays on offer. Its empty member field is
    // filtered out of the request.
    const lone = startOrder({ id: 1, price: 500, unlocked: true });
    expect(sent(lone)).toMatchObject({ seats: 1, members: [], includeSelf: false });
  });

  it('fall back to the first tier, and to the price of the course', () => {
    expect(startOrder(group(), 4).seats).toBe(1);
    expect(startOrder({ price: 90, group_tiers: [{ seats: 2 }] }).amount).toBe('90');
  });
});

it.each([
  ['0170000', 'সঠিক'],
  ['+880 1700-000001', 'একই'],
])('refuses a member whose number is %s, and leads there', (typed, why) => {
  // Five seats give four fields, 0 to 3. The first number is in Bengali digits, and the second
  // case writes the same one with +880 and a hyphen: the later field of the pair is blamed.
  const order = withMember(withMember(startOrder(group(), 5), 0, '০১৭০০০০০০০১'), 2, typed);
  const refusal = { message: expect.stringContaining(why), field: 'member-2' };
  expect(() => needNumbers(order)).toThrow(expect.objectContaining(refusal));
  // Empty fields pass, even several of them, as they are not taken for duplicates.
  expect(() => needNumbers(withMember(order, 2, ''))).not.toThrow();
});

// Bengali digits are converted and spaces trimmed; a fraction gives null and is not rounded.
it.each([
  [' 500 ', 500],
  ['৫০০', 500],
  ['499.5', null],
  ['', null],
])('reads the amount “%s” as %s', (amount, read) => {
  expect(purchaseOf({ ...startOrder(group()), amount }, blank).amount).toBe(read);
});

it('needs a picture, or the number and the transaction', () => {
  expect(isProved(blank)).toBe(false);
  expect(isProved({ ...blank, sender: '01' })).toBe(false);
  expect(isProved({ ...blank, sender: '01', txnId: 'T' })).toBe(true);
  const screenshot = { name: 'PAY.PNG', base64: 'aGk=' };
  expect(isProved({ ...blank, screenshot })).toBe(true);
  // A picture is enough by itself; the type comes from the file name, whatever the case of its
  // ending.
  expect(purchaseOf(startOrder(group()), { ...blank, screenshot })).toMatchObject({
    senderNumber: null,
    txnId: null,
    note: null,
    screenshot: 'aGk=',
    screenshotMime: 'image/png',
  });
});
