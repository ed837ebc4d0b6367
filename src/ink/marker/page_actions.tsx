/*
 * Gives the rail its undo and redo buttons and the actions on the page as a whole, these either as
 * a row of buttons or as a menu. A press goes to the marker, its view or `toggleEnhance`; the
 * components keep no state of their own. What is greyed out comes from the marker, read again
 * whenever `marker.steps` reports a change, while the contrast setting comes from `InkPrefs`.
 */
import {
  BrushCleaning,
  Contrast,
  EllipsisVertical,
  Maximize,
  Redo2,
  RotateCwSquare,
  Undo2,
  ZoomIn,
  ZoomOut,
} from 'lucide-react';
import { useSyncExternalStore } from 'react';
import { chooseFrom } from '../../kit/layers/menu';
import { useValue } from '../../kit/look/use_value';
import { usePage } from '../../kit/page/page_context';
import type { Marker } from '../hand/marker';
import { toggleEnhance } from '../hand/tools';
import { InkPrefs } from '../ink_settings';
import { RailButton } from './rail_button';

const CLEAR = 'এই পাতায় আমার সব দাগ মুছুন';

/**
 * The marker's steps serve as the signal, and `hasMine` is read afresh at each one. As the answer
 * is a boolean, React draws anew only when it flips, not at every stroke.
 */
const useHasMine = (marker: Marker): boolean =>
  useSyncExternalStore(marker.steps.watch, () => marker.hasMine);

export function UndoButtons({ marker }: { marker: Marker }) {
  // Going from 0 steps to 1 flips the answer and wakes the button; from 3 to 4 it stays true and
  // causes no render.
  const canUndo = useSyncExternalStore(marker.steps.watch, () => marker.steps.now.undo.length > 0);
  const canRedo = useSyncExternalStore(marker.steps.watch, () => marker.steps.now.redo.length > 0);
  return (
    <>
      <RailButton small label="শেষ দাগটি ফেরান" disabled={!canUndo} onPress={marker.undo}>
        <Undo2 size={18} />
      </RailButton>
      <RailButton small label="আবার করুন" disabled={!canRedo} onPress={marker.redo}>
        <Redo2 size={18} />
      </RailButton>
    </>
  );
}

/** What a roomy rail offers for the page as a whole. */
export function PageButtons({ marker }: { marker: Marker }) {
  const { enhance } = useValue(InkPrefs.value);
  const hasMine = useHasMine(marker);
  const { view } = marker;
  return (
    <>
      <RailButton small label="ছোট করুন" onPress={() => view.zoom(1 / 1.4)}>
        <ZoomOut size={18} />
      </RailButton>
      <RailButton small label="বড় করুন" onPress={() => view.zoom(1.4)}>
        <ZoomIn size={18} />
      </RailButton>
      <RailButton small label="পুরো পাতা" onPress={() => view.fit()}>
        <Maximize size={18} />
      </RailButton>
      <RailButton small label="পাতা ঘোরান (R)" onPress={marker.rotate}>
        <RotateCwSquare size={18} />
      </RailButton>
      <RailButton
        small
        label="লেখা গাঢ় করুন — ঝাপসা/হালকা ছবিতে"
        chosen={enhance}
        onPress={() => toggleEnhance(marker)}
        data-key="ink-enhance"
      >
        <Contrast size={18} />
      </RailButton>
      <RailButton small label={CLEAR} disabled={!hasMine} onPress={() => marker.clear()}>
        <BrushCleaning size={18} />
      </RailButton>
    </>
  );
}

/** The actions of `PageButtons` as a menu, for a narrow rail. */
export function MoreMenu({ marker, caption }: { marker: Marker; caption?: string }) {
  const page = usePage();
  const { enhance } = useValue(InkPrefs.value);
  const hasMine = useHasMine(marker);
  const { view } = marker;
  // Each value is the act itself, so the menu hands back a function to call. The two zoom factors
  // are inverses: 1.4 times 1 / 1.4 is 1, so one step in and one step out cancel.
  const entries = [
    { value: () => view.zoom(1.4), icon: <ZoomIn />, label: 'বড় করুন' },
    { value: () => view.zoom(1 / 1.4), icon: <ZoomOut />, label: 'ছোট করুন' },
    { value: () => view.fit(), icon: <Maximize />, label: 'পুরো পাতা' },
    { value: marker.rotate, icon: <RotateCwSquare />, label: 'পাতা ঘোরান' },
    {
      value: () => toggleEnhance(marker),
      icon: <Contrast />,
      label: enhance ? 'আসল ছবি দেখুন' : 'লেখা গাঢ় করুন',
    },
    { value: () => marker.clear(), icon: <BrushCleaning />, label: CLEAR, disabled: !hasMine },
  ];
  return (
    <div className="rail-labelled">
      <RailButton
        label="আরও সরঞ্জাম"
        onPress={async (anchor) => {
          // `act` is undefined when nothing was chosen, and then nothing runs. Otherwise the
          // handler also waits for an act that returns a promise.
          const act = await chooseFrom(page, anchor, entries, { label: 'আরও সরঞ্জাম' });
          await act?.();
        }}
        data-key="ink-more"
      >
        <EllipsisVertical size={20} />
      </RailButton>
      {caption && <span className="rail-caption">{caption}</span>}
    </div>
  );
}
