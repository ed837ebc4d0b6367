/*
 * Shows the start, submission and duration of an attempt in a tinted box whose look tells how it
 * ended. It uses the Tinted of the look kit, not the one beside it in this folder.
 */
import './timing_card.css';
import { CircleCheck, ShieldX, TimerOff } from 'lucide-react';
import { Text } from '../kit/look/text';
import { Tinted } from '../kit/look/tinted';
import { asFlag, asText, type JsonMap } from '../util/parse';

/** When the paper was written, and how it came to be handed in or cancelled. */
export function TimingCard({ attempt }: { attempt: JsonMap }) {
  const started = asText(attempt.started_label);
  const submitted = asText(attempt.submitted_label);
  // A duration alone does not bring up the card; it takes a start or a submission.
  if (!started && !submitted) return null;
  // Rows with an empty time are dropped, so a paper with a start and no other label gives a single
  // row.
  const times = [
    ['শুরু', started],
    ['জমা', submitted],
    ['সময় লেগেছে', asText(attempt.duration_label)],
  ].filter(([, time]) => time);
  const cancelled = asFlag(attempt.cancelled);
  return (
    <Tinted
      {...look(cancelled, asFlag(attempt.auto_submitted))}
      headline={asText(attempt.submit_reason_label) || 'নিজে জমা দিয়েছেন'}
    >
      <dl className="exam-times">
        {times.map(([label, time]) => (
          <div key={label}>
            <dt>{label}</dt>
            <dd>{time}</dd>
          </div>
        ))}
      </dl>
      {cancelled && (
        <>
          <Text size={14} weight={600} color="error">
            {`খাতা বাতিল — ${asText(attempt.cancelled_reason)}`}
          </Text>
          <Text size={13}>ভুল হয়ে থাকলে সাপোর্টে যোগাযোগ করুন।</Text>
        </>
      )}
    </Tinted>
  );
}

/**
 * Cancelled is tested first, so a paper that was both handed in automatically and cancelled looks
 * cancelled.
 */
function look(cancelled: boolean, automatic: boolean) {
  if (cancelled) return { tone: 'error', icon: <ShieldX size={20} /> } as const;
  if (automatic) return { tone: 'amber', icon: <TimerOff size={20} /> } as const;
  // The const assertions keep each tone a literal, as spreading the result into Tinted needs a
  // known tone and not just a string.
  return { tone: 'deep-teal', icon: <CircleCheck size={20} /> } as const;
}
