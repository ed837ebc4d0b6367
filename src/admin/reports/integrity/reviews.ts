import { asText } from '../../../util/parse';

/** What an administrator has made of an event, in the order of the filters. */
export const REVIEWS = [
  { value: 'OPEN', label: 'অমীমাংসিত' },
  { value: 'UPHELD', label: 'বহাল' },
  { value: 'WAIVED', label: 'মাফ' },
];

export const reviewLabel = (status: unknown): string =>
  REVIEWS.find(({ value }) => value === status)?.label ?? asText(status);
