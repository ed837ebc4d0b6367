/*
 * Offers a fixed set of topics as chips and leaves the chosen value to the caller.
 */
import { Chips } from '../kit/fields/chips';

/**
 * NewTicketForm starts with OTHER, so that value has to stay in this list.
 */
const CATEGORIES = [
  { value: 'EXAM', label: 'পরীক্ষা' },
  { value: 'LOGIN', label: 'লগইন' },
  { value: 'PAYMENT', label: 'পেমেন্ট' },
  { value: 'APP', label: 'অ্যাপ' },
  { value: 'OTHER', label: 'অন্যান্য' },
];

/** What a report or a ticket is about. */
export function CategoryChips(props: { value: string; onChange: (category: string) => void }) {
  return <Chips label="ধরন" choices={CATEGORIES} {...props} />;
}
