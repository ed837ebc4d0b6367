import { preferences } from '../device/preferences';
import { asInt } from '../util/parse';
import { Value } from '../util/value';
import { INK_TOOLS, type InkTool } from './model/ink_tool';

export const INK_COLORS = [
  { color: '#D81B27', name: 'লাল' },
  { color: '#1B8A3A', name: 'সবুজ' },
  { color: '#1F44B0', name: 'নীল' },
  { color: '#1C1C1C', name: 'কালো' },
] as const;

interface InkSize {
  /** In pixels of the screen at the zoom of drawing. */
  size: number;
  name: string;
}

export const PEN_SIZES: readonly InkSize[] = [
  { size: 0.8, name: 'খুব চিকন' },
  { size: 1.2, name: 'চিকন' },
  { size: 1.8, name: 'মাঝারি' },
  { size: 2.7, name: 'মোটা' },
  { size: 4, name: 'খুব মোটা' },
];

export const STAMP_SIZES: readonly InkSize[] = [
  { size: 18, name: 'ছোট' },
  { size: 28, name: 'মাঝারি' },
  { size: 40, name: 'বড়' },
  { size: 56, name: 'আরও বড়' },
  { size: 78, name: 'সবচেয়ে বড়' },
];

export const TEXT_SIZES: readonly InkSize[] = [
  { size: 18, name: 'ছোট' },
  { size: 24, name: 'মাঝারি' },
  { size: 32, name: 'বড়' },
  { size: 44, name: 'আরও বড়' },
];

export interface InkSettings {
  readonly tool: Extract<InkTool, 'pen' | 'marker'>;
  /** Which stamp comes first; a restart forgets it. */
  readonly stamp: Extract<InkTool, 'tick' | 'cross'>;
  /** Places in the tables above. */
  readonly color: number;
  readonly size: number;
  readonly stampSize: number;
  readonly textSize: number;
  /** The photo in high contrast. */
  readonly enhance: boolean;
  /** How often the hint for the first use has been shown. */
  readonly hints: number;
}

/** The setting of one key as a whole number within its table; what is missing stays as it is. */
function stored(key: string, now: number, table: readonly unknown[]): number {
  const value = asInt(preferences.text(key)) ?? now;
  return Math.min(table.length - 1, Math.max(0, value));
}

function read(now: InkSettings): InkSettings {
  const tool = INK_TOOLS[asInt(preferences.text('ink_tool')) ?? -1];
  const enhance = preferences.text('ink_enhance');
  return {
    ...now,
    tool: tool === 'pen' || tool === 'marker' ? tool : now.tool,
    color: stored('ink_color', now.color, INK_COLORS),
    size: stored('ink_size', now.size, PEN_SIZES),
    stampSize: stored('ink_stamp_size', now.stampSize, STAMP_SIZES),
    textSize: stored('ink_text_size', now.textSize, TEXT_SIZES),
    enhance: enhance === null ? now.enhance : enhance === 'true',
    hints: asInt(preferences.text('ink_hints')) ?? now.hints,
  };
}

function write({ tool, color, size, stampSize, textSize, enhance, hints }: InkSettings): void {
  preferences.setText('ink_tool', String(INK_TOOLS.indexOf(tool)));
  preferences.setText('ink_color', String(color));
  preferences.setText('ink_size', String(size));
  preferences.setText('ink_stamp_size', String(stampSize));
  preferences.setText('ink_text_size', String(textSize));
  preferences.setText('ink_enhance', String(enhance));
  preferences.setText('ink_hints', String(hints));
}

/** A teacher's pen and how it is set: one for the whole client, kept on the device. */
class Prefs {
  /** For `useValue`: a change in one marker is in force in all. */
  readonly value = new Value<InkSettings>({
    tool: 'pen',
    stamp: 'tick',
    color: 0,
    size: 1,
    stampSize: 1,
    textSize: 1,
    enhance: false,
    hints: 0,
  });
  #loaded = false;

  get now(): InkSettings {
    return this.value.now;
  }

  /** Reads what the device holds, once in a run of the client. Every marker calls it first. */
  load(): void {
    if (this.#loaded) return;
    this.#loaded = true;
    this.value.now = read(this.now);
  }

  change(changes: Partial<InkSettings>): void {
    this.value.now = { ...this.now, ...changes };
    write(this.now);
  }
}

export const InkPrefs = new Prefs();
