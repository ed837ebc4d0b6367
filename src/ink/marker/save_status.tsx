/*
 * Turns the saver's status into one small sign: nothing once the picture is gone, a button that
 * saves again after a failure, a spinner while saving, and a cloud otherwise.
 */
import { CloudCheck, CloudOff } from 'lucide-react';
import { useSyncExternalStore } from 'react';
import { Spinner } from '../../kit/look/button';
import { useValue } from '../../kit/look/use_value';
import type { Marker } from '../hand/marker';

/** Whether the page's ink has been saved; where it has not, a tap tries again. */
export function SaveStatus({ marker }: { marker: Marker }) {
  const status = useValue(marker.saver.status);
  // Only the first stroke, or the removal of the last, flips this; strokes in between cause no
  // render.
  const inked = useSyncExternalStore(marker.steps.watch, () => marker.ink.strokes.length > 0);
  if (status === 'gone') return null;
  if (status === 'failed') {
    const label = 'দাগ সংরক্ষণ হয়নি — আবার চেষ্টা';
    return (
      <button
        type="button"
        className="marker-status"
        data-failed
        data-key="ink-status-failed"
        aria-label={label}
        title={label}
        onClick={marker.saver.save}
      >
        <CloudOff size={18} />
      </button>
    );
  }
  // 'gone' and 'failed' have returned by now, so whatever isn't 'saving' gets the cloud.
  const isSaving = status === 'saving';
  const saved = inked ? 'দাগ সংরক্ষিত' : 'এই পাতায় দাগ নেই';
  const label = isSaving ? 'দাগ সংরক্ষণ হচ্ছে…' : saved;
  return (
    <span
      className="marker-status"
      data-inked={(inked && !isSaving) || undefined}
      data-key={`ink-status-${status}`}
      role="img"
      aria-label={label}
      title={label}
    >
      {isSaving ? <Spinner size={14} /> : <CloudCheck size={17} />}
    </span>
  );
}
