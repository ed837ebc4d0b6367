/*
 * Checks the request body built from a form draft, for a new item with and without typed values
 * and for a stored one that is left alone.
 */
import { expect, it } from 'vitest';
import { draftOf, itemBody } from './item_draft';

it('sends all that a new item has, and the numbers in either kind of digits', () => {
  const fresh = {
    type: 'DOCUMENT',
    title: '',
    author: '',
    description: '',
    file_url: '',
    cover_url: '',
    is_free: false,
    price: 0,
    is_active: true,
    linked_item_id: null,
    exam_track_id: null,
  };
  // The trip through JSON drops keys that are undefined, so an unread `stock` must be absent here,
  // not null.
  const sent = (typed = {}) => JSON.parse(JSON.stringify(itemBody({ ...draftOf(), ...typed })));
  expect(sent()).toEqual(fresh);
  expect(sent({ price: ' ৫০০ ', stock: '১২', title: ' বই ' })).toEqual({
    ...fresh,
    price: 500,
    stock: 12,
    title: 'বই',
  });
  // An empty price counts as 0, while a stock written as a word is left out.
  expect(sent({ price: '', stock: 'বারো' })).toEqual(fresh);
});

it('changes nothing of a stored item that nobody touched', () => {
  const item = {
    type: 'BOOK',
    title: 'বই',
    author: 'ক',
    description: 'খ',
    file_url: '/f',
    cover_url: '/c',
    is_free: true,
    price: 250,
    stock: 3,
    is_active: false,
    linked_item_id: 4,
    exam_track_id: 2,
  };
  expect(itemBody(draftOf({ id: 1, ...item, price: '250.00' }))).toEqual(item);
});
