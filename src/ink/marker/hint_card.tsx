import { useValue } from '../../kit/look/use_value';
import type { Marker } from '../hand/marker';

const LINES = [
  '✍️ এক আঙুলে লিখুন',
  '🤏 দুই আঙুলে বড়-ছোট আর সরান',
  '↕️ পাতার শেষে আরও টানলে পরের পাতা (✋ হাতে এক আঙুলে, কলম হাতে দুই আঙুলে)',
  '✌️ দুই আঙুলে আলতো টোকা = শেষ দাগ ফেরান',
];

/** Explains the first markers on a device; the first press on the page sends it away. */
export function HintCard({ marker, below }: { marker: Marker; below: boolean }) {
  if (!useValue(marker.hint)) return null;
  return (
    <div className="marker-hint" data-below={below || undefined} data-key="ink-hint">
      {LINES.map((line) => (
        <p key={line}>{line}</p>
      ))}
    </div>
  );
}
