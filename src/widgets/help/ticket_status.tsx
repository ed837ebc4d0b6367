import type { Color } from '../../kit/look/box';
import { Pill } from '../../kit/look/pill';
import { asText } from '../../util/parse';

const STATES = new Map<string, { label: string; color: Color }>([
  ['OPEN', { label: 'খোলা', color: 'amber' }],
  ['ANSWERED', { label: 'উত্তর দেওয়া', color: 'blue' }],
  ['CLOSED', { label: 'বন্ধ', color: 'green' }],
]);

/** The state of a support ticket; one that we don't know is shown as it came. */
export function TicketStatus({ of }: { of: unknown }) {
  const status = asText(of);
  const { label, color } = STATES.get(status) ?? { label: status, color: 'grey' };
  return (
    <Pill color={color} size={12}>
      {label}
    </Pill>
  );
}
