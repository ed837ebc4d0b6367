/*
 * Checks which place the question cards get for a given reply of the backend. Each row names the
 * place and the fields of the reply, which pass through `readWrittenRecord` first.
 */
import { beforeEach, expect, test } from 'vitest';
import { readWrittenRecord } from '../written_record';
import { stubPage } from './photo_rig';
import { questionPlace } from './question_place';

beforeEach(stubPage);

/**
 * Despite the spaces around it, this prompt must be recognised: beside a paper it gets no card
 * when it is alone.
 */
const WHOLE = [{ id: 1, prompt: ' পুরো প্রশ্নপত্র ' }];
const ESSAY = [{ id: 1, prompt: 'রচনা' }];
const ANSWERED = [{ ...ESSAY[0], pages: [{ id: 5 }] }];
const GENERAL = { general_max_pages: 12 };
const PAPER = { ...GENERAL, paper: [{ id: 1 }] };
const HANDED_IN = { submission: { can_upload: false } };

test.each([
  ['none', {}],
  ['plain', { questions: ESSAY }],
  ['plain', { questions: ESSAY, ...GENERAL }],
  ['plain', { questions: WHOLE, ...GENERAL }],
  ['none', { questions: WHOLE, ...PAPER }],
  ['none', { questions: WHOLE, ...GENERAL, event: { paper_hidden: true } }],
  ['optional', { questions: [...WHOLE, { id: 2 }], ...PAPER }],
  ['optional', { questions: ESSAY, ...PAPER }],
  ['none', { questions: ESSAY, ...PAPER, event: { closed: true } }],
  ['optional', { questions: ANSWERED, ...PAPER, event: { closed: true } }],
  ['none', { questions: ESSAY, ...PAPER, ...HANDED_IN }],
  ['review', { questions: ANSWERED, ...PAPER, ...HANDED_IN }],
  ['review', { questions: ESSAY, ...HANDED_IN }],
])('%s: %j', (place, reply) => {
  // A row's own `event` replaces the empty one, because it is spread later.
  expect(questionPlace(readWrittenRecord({ event: {}, ...reply }))).toBe(place);
});
