import { asFlag, asText, type JsonMap } from '../../../util/parse';
import type { TestResult } from './test_line';

/** What `TestLine` needs to know of mobile numbers. */
export const MOBILE = {
  hint: '01XXXXXXXXX',
  inputMode: 'tel',
  pattern: /^01[3-9]\d{8}$/,
  refusal: 'সঠিক মোবাইল নম্বর দিন (01XXXXXXXXX)।',
} as const;

/** How the backend tells of a test. */
export const resultOf = ({ ok, message }: JsonMap): TestResult => ({
  isOk: asFlag(ok),
  text: asText(message),
});
