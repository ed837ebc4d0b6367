/*
 * Checks how settings steer messages to phones: which way a message goes and what it costs, and
 * whether a new seat is announced. Each case builds its own world, so changed settings don't leak.
 */
import { expect, test } from 'vitest';
import { decidePurchase } from '../courses/purchases';
import { add } from '../records';
import { makeWorld } from '../world';
import { sendMessage } from './text_messages';

const words = (mobile: string) => ({ mobile, type: 'reminder' as const, message: 'পরীক্ষা আজ' });

test('a message is paid for only where WhatsApp does not take it', () => {
  const world = makeWorld();
  world.textMessages = [];
  const last = () => world.textMessages.at(-1);
  sendMessage(world, words('01700000001'));
  expect(last()).toMatchObject({ status: 'logged', cost: 0 });

  // A balance of 0.9 pays for one message at 0.5 and leaves 0.4, too little for the second.
  Object.assign(world.smsGateway, { isOn: true, keyHint: '••••1234', rate: 0.5, balance: 0.9 });
  Object.assign(world.whatsapp, {
    isOn: true,
    keyHint: '••••1234',
    baseUrl: 'https://example.com',
  });
  sendMessage(world, words('01700000001'));
  // Still the one from before: WhatsApp took this message, so no text message was added.
  expect(world.textMessages).toHaveLength(1);
  sendMessage(world, words('01700000000'));
  expect(last()).toMatchObject({ status: 'sent', cost: 0.5, segments: 1 });
  // With no types left, WhatsApp no longer takes the reminder, and it falls to the gateway.
  world.whatsapp.types = [];
  sendMessage(world, words('01700000001'));
  expect(last()).toMatchObject({ status: 'failed', cost: 0 });
});

test.each([false, true])(
  'who is given a seat reads of it where the settings say %s',
  (tellsSeats) => {
    const world = makeWorld();
    world.payment.tellsSeats = tellsSeats;
    const purchase = world.coursePurchases[0]!;
    // The id must go: add spreads the record after the new id, so an old one would replace it.
    const { id, ...seat } = world.seats[0]!;
    const { id: purchaseId, courseId } = purchase;
    add(world.seats, {
      ...seat,
      purchaseId,
      courseId,
      mobile: '01711111111',
      activatedAt: undefined,
    });
    decidePurchase(world, purchase, true);
    expect(world.textMessages.some(({ type }) => type === 'seat')).toBe(tellsSeats);
  },
);
