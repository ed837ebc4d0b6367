import { useState } from 'react';
import { emptied } from '../../../kit/fields/use_draft';
import type { Load } from '../../../kit/page/load';
import { type ExamSettings, isChanged, settingsOf } from './exam_settings';
import type { LoadedExam } from './loaded_exam';

const NONE = settingsOf({});

/**
 * What the form holds of an exam's settings. Whenever the exam was read anew it shows what is stored by
 * then, but for what somebody has changed and not saved yet.
 */
export function useExamSettings({ value }: Load<LoadedExam>) {
  const [held, setHeld] = useState({ read: value, stored: NONE, now: NONE });
  if (value && held.read !== value) {
    const { settings } = value;
    setHeld({ read: value, stored: settings, now: emptied(held.now, settings, held.stored) });
  }
  const { now: settings, stored } = held;
  return {
    settings,
    stored,
    isUnsaved: isChanged(settings, stored),
    change: (part: Partial<ExamSettings>) =>
      setHeld((held) => ({ ...held, now: { ...held.now, ...part } })),
    /** These stand in the backend now, where the form held `pressed` when they were sent. */
    saved: (sent: ExamSettings, pressed: ExamSettings) =>
      setHeld((held) => ({ ...held, stored: sent, now: emptied(held.now, sent, pressed) })),
  };
}
