/*
 * Checks the way of a plan from the stored record through draftOf into form text and back through
 * planBody into a request. The first test demands that nothing changes on that round trip, the
 * second fixes the defaults of a new plan, and the table feeds in typed text field by field.
 */
import { expect, test } from 'vitest';
import { draftOf, planBody } from './plan_draft';

/**
 * The features hold a blank line and an indented one on purpose: planBody trims the outer ends of
 * the text, so both must survive.
 */
const STORED = {
  id: 7,
  name: 'ছয় মাস',
  price: 699,
  original_price: 894,
  duration_days: 180,
  description: 'পুরো প্রস্তুতি',
  features: 'এক\n\n  দুই',
  is_offer: true,
  is_active: false,
};

test('a plan that is saved as it was opened stays as it is', () => {
  // planBody sends no id, so it is taken out of what is expected.
  const { id, ...sent } = STORED;
  expect(planBody(draftOf(STORED))).toEqual(sent);
  const listed = { ...STORED, features: ['এক', '', '  দুই'] };
  expect(planBody(draftOf(listed)), 'the backend may list the features').toEqual(sent);
  // Handing the record over as the second argument sends an untouched original price through asNum
  // instead of readWhole.
  const decimal = { ...STORED, price: '699.00', original_price: '894.00', duration_days: '180' };
  expect(planBody(draftOf(decimal), decimal), 'and write numbers with a fraction').toEqual(sent);
  const odd = { ...STORED, original_price: '894.50' };
  // The typed text still equals the drafted one, so the stored 894.5 goes back. Without the record
  // it would be read as a whole number.
  expect(planBody(draftOf(odd), odd).original_price).toBe(894.5);
});

test('a new plan is free, for a month and on sale unless told otherwise', () => {
  const body = planBody({ ...draftOf(), name: ' নতুন ', features: '\n এক \n' });
  // JSON drops a key whose value is undefined, so the string proves that original_price is left
  // out.
  expect(JSON.stringify(body)).toBe(
    '{"name":"নতুন","price":0,"duration_days":30,"description":"","features":"এক","is_offer":false,"is_active":true}',
  );
});

test.each([
  ['price', { price: '২৪৯' }, 249],
  ['price', { price: ' ' }, 0],
  ['duration_days', { days: '১৮০' }, 180],
  ['duration_days', { days: '' }, 30],
  ['original_price', { originalPrice: '৮৯৪' }, 894],
  ['original_price', { originalPrice: '' }, undefined],
  ['original_price', { originalPrice: 'নেই' }, null],
  // The form is not sent with these; were it, they would be refused, never taken for a free plan.
  ['price', { price: '499.50' }, null],
  ['duration_days', { days: '1e3' }, null],
])('%s of %j is %j', (key, typed, value) => {
  // No record is passed here, so original_price is read from the typed text in all these rows.
  expect(planBody({ ...draftOf(STORED), ...typed })[key]).toBe(value);
});
