import './state_pill.css';
import { BellRing, Clock, Podcast } from 'lucide-react';

/** Whether an exam runs, is still to come, or is over. */
export function StatePill({ live, upcoming }: { live: boolean; upcoming: boolean }) {
  const [state, Icon, word] = live
    ? (['live', Podcast, 'চলছে'] as const)
    : upcoming
      ? (['upcoming', BellRing, 'আসন্ন'] as const)
      : (['over', Clock, 'সম্পন্ন'] as const);
  return (
    <span className="state-pill" data-state={state} data-solid={upcoming || undefined}>
      <Icon size={13} />
      {word}
    </span>
  );
}
