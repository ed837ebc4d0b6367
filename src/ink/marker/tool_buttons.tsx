/*
 * Builds the tool buttons from small tables of looks, with one button apart for the two stamps.
 * The order of the tables is the order on the rail: the stamp stands between the marker and the
 * tool for marks. A press goes to `pickTool` or `pickStamp`, and which button looks chosen is read
 * from `marker.tool`.
 */
import {
  Check,
  Eraser,
  Hand,
  Highlighter,
  type LucideIcon,
  Pencil,
  StickyNote,
  X,
} from 'lucide-react';
import { useValue } from '../../kit/look/use_value';
import type { Marker } from '../hand/marker';
import { pickStamp, pickTool, stampOf } from '../hand/tools';
import { InkPrefs } from '../ink_settings';
import type { InkTool } from '../model/ink_tool';
import { RailButton } from './rail_button';

interface ToolLook {
  tool: InkTool;
  /**
   * Null makes the button show the numerals ১২ in place of an icon.
   */
  icon: LucideIcon | null;
  caption: string;
  label: string;
}

const BEFORE_STAMP: readonly ToolLook[] = [
  {
    tool: 'hand',
    icon: Hand,
    caption: 'সরান',
    label: 'সরান — এক আঙুলে উপর-নিচে/এদিক-ওদিক, দুই টোকায় বড়; পাতার শেষে আরও টানলে পরের পাতা',
  },
  {
    tool: 'pen',
    icon: Pencil,
    caption: 'কলম',
    label: 'কলম — এক আঙুলে লিখুন, দুই আঙুলে বড়/সরান',
  },
  { tool: 'marker', icon: Highlighter, caption: 'মার্কার', label: 'হাইলাইটার' },
];

const MARK: ToolLook = {
  tool: 'mark',
  icon: null,
  caption: 'নম্বর',
  label: 'নম্বর — খাতায় টোকা দিয়ে নম্বর লিখুন (N)',
};
/**
 * Only the label differs. The tool, and with it the React key, stays 'mark', so the same button
 * lives on when `hasTotal` changes.
 */
const ADDED_MARK: ToolLook = {
  ...MARK,
  label: 'নম্বর — খাতায় টোকা দিয়ে নম্বর লিখুন; সব নম্বর নিজে যোগ হয়ে মোটের ঘরে বসে (N)',
};

const AFTER_STAMP: readonly ToolLook[] = [
  {
    tool: 'note',
    icon: StickyNote,
    caption: 'নোট',
    label: 'নোট — খাতায় টোকা দিয়ে মন্তব্য লিখুন; লেখায় টোকা দিলে বদলান, টেনে সরান',
  },
  { tool: 'eraser', icon: Eraser, caption: 'রবার', label: 'রবার — দাগ বা লেখার উপর টানুন' },
];

/**
 * The keys are the tools' own names, by which `stampOf` picks an entry. `other` is the sign that
 * the label promises for a second press.
 */
export const STAMPS = {
  tick: { icon: Check, caption: 'টিক', name: '✓ ঠিক', other: '✗' },
  cross: { icon: X, caption: 'ক্রস', name: '✗ ভুল', other: '✓' },
};

/** All that a teacher takes into the hand; both stamps share one button. */
export function ToolButtons({ marker, hasTotal }: { marker: Marker; hasTotal: boolean }) {
  const tool = useValue(marker.tool);
  const settings = useValue(InkPrefs.value);
  // The button wears this look whatever tool is in the hand; `stamping` alone decides whether it
  // counts as chosen and which label it has.
  const stamp = STAMPS[stampOf(tool, settings.stamp)];
  const stamping = tool === 'tick' || tool === 'cross';
  const button = (look: ToolLook) => (
    <RailButton
      key={look.tool}
      label={look.label}
      caption={look.caption}
      chosen={tool === look.tool}
      onPress={() => pickTool(marker, look.tool)}
      data-key={`ink-tool-${look.tool}`}
    >
      {look.icon ? <look.icon size={20} /> : <span className="rail-glyph">১২</span>}
    </RailButton>
  );
  return (
    <>
      {BEFORE_STAMP.map(button)}
      <RailButton
        label={
          stamping
            ? `${stamp.name} — খাতায় টোকা দিন; আবার চাপলে ${stamp.other} · মাপ নিচের বোতামে`
            : '✓ / ✗ চিহ্ন — খাতায় এক টোকায় বসে'
        }
        caption={stamp.caption}
        chosen={stamping}
        onPress={() => pickStamp(marker)}
        data-key="ink-tool-stamp"
      >
        <stamp.icon size={23} />
      </RailButton>
      {button(hasTotal ? ADDED_MARK : MARK)}
      {AFTER_STAMP.map(button)}
    </>
  );
}
