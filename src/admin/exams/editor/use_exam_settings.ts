import { useState } from 'react';
import { emptied } from '../../../kit/fields/use_draft';
import type { ExamSettings } from './exam_settings';

/**
 * What the form holds of an exam's settings. Whenever the exam was read anew, the stored ones take the
 * place of what had stood there when it was asked for; what was typed since then stays.
 */
export function useExamSettings(read: ExamSettings) {
  const [held, setHeld] = useState({ read, stored: read, now: read, old: read });
  if (held.read !== read) {
    setHeld({ read, stored: read, now: emptied(held.now, read, held.old), old: read });
  }
  return {
    settings: held.now,
    stored: held.stored,
    change: (part: Partial<ExamSettings>) =>
      setHeld((held) => ({ ...held, now: { ...held.now, ...part } })),
    /** These stand in the backend now. */
    saved: (sent: ExamSettings) => setHeld((held) => ({ ...held, stored: sent, old: sent })),
    /** The exam is being asked for, and with it go the settings that were not saved. */
    giveWay: () => setHeld((held) => ({ ...held, old: held.now })),
  };
}
