import { asFlag, asText, type JsonMap } from '../../../util/parse';
import type { TestResult } from './test_line';

/** The props of a `TestLine` that takes a mobile number. */
export const MOBILE = {
  hint: '01XXXXXXXXX',
  inputMode: 'tel',
  pattern: /^01[3-9]\d{8}$/,
  refusal: 'সঠিক মোবাইল নম্বর দিন (01XXXXXXXXX)।',
} as const;

/** Reads the backend's reply to a test. */
export const resultOf = ({ ok, message }: JsonMap): TestResult => ({
  isOk: asFlag(ok),
  text: asText(message),
});
