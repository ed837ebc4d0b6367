/*
 * Defines the ledger's filters, turns them into the server's query and draws the controls that
 * change them. The filters in force belong to the parent and come in as `chosen`; only the text
 * being typed is kept here. Each control reports just what it changes, and `change` adds the typed
 * text before passing it up. The parent merges that into the rest and asks for the rows.
 */
import { ArrowRight, CalendarDays, X } from 'lucide-react';
import { useState } from 'react';
import type { LedgerQuery } from '../../../api/desks/money_calls';
import { Chip, ChipRow, Chips } from '../../../kit/fields/chips';
import { putKeyboardAway } from '../../../kit/fields/keyboard';
import { SearchField } from '../../../kit/fields/search_box';
import { IconButton } from '../../../kit/look/button';
import { Column } from '../../../kit/look/layout';
import { usePage } from '../../../kit/page/page_context';
import type { DayRange } from '../../../kit/pickers/day_range';
import { pickDateRange } from '../../../kit/pickers/pickers';
import { isoDay } from '../../../util/dates';

/** What the ledger is filtered by; null where a filter is off. */
export interface Filters {
  text: string;
  status: string | null;
  kind: string | null;
  days: DayRange | null;
}

/**
 * The state to start from. Its nulls match the first chip in `STATES` and in `KINDS`, so those are
 * marked at first.
 */
export const EVERYTHING: Filters = { text: '', status: null, kind: null, days: null };

/**
 * `days` is taken out of the rest because the query has no such field: the range goes as `from`
 * and `to`, both null when no range is chosen. The page comes separately, as it isn't a filter.
 */
export const queryOf = ({ days, ...filters }: Filters, page: number): LedgerQuery => ({
  text: filters.text,
  status: filters.status,
  kind: filters.kind,
  from: days && isoDay(days.from),
  to: days && isoDay(days.to),
  page,
});

/**
 * Null is a choice like the others here, and choosing it switches the filter off.
 */
const STATES = [
  { value: null, label: 'সব অবস্থা' },
  { value: 'APPROVED', label: 'অনুমোদিত' },
  { value: 'PENDING', label: 'অপেক্ষমাণ' },
  { value: 'REJECTED', label: 'বাতিল' },
];

/**
 * The labels also serve as React keys for these chips, so no two may be the same.
 */
const KINDS = [
  { value: null, label: 'সব ধরন' },
  { value: 'COURSE', label: 'কোর্স' },
  { value: 'PLAN', label: 'প্ল্যান' },
  { value: 'CONTENT', label: 'স্টোর' },
];

/**
 * The ledger's search and filters. Each change of a filter searches with the typed text too; typing alone
 * doesn't search.
 */
export function LedgerFilters(props: {
  chosen: Filters;
  onChange: (filters: Partial<Filters>) => void;
}) {
  const { chosen } = props;
  const page = usePage();
  // `chosen.text` only sets the first value. If the parent changes it later, the field doesn't
  // follow.
  const [text, setText] = useState(chosen.text);
  // `filters` is spread last, so a text given there wins over the typed one. With "rahim" typed,
  // pressing the approved chip reports `{ text: 'rahim', status: 'APPROVED' }`, even if that text
  // hadn't been searched for yet.
  const change = (filters: Partial<Filters> = {}) => props.onChange({ text, ...filters });
  const search = () => {
    putKeyboardAway();
    change();
  };
  // The empty text is passed explicitly: `setText` takes effect with the next render, so `change`
  // would still see the old text here.
  const clear = () => {
    setText('');
    change({ text: '' });
  };
  // Months count from 0, so the picker runs from 1 January 2026 to 31 December of next year. If it
  // gives back no range, the filter stays as it was; removing the range is left to its own chip.
  const pickDays = async () => {
    const days = await pickDateRange(page, {
      first: new Date(2026, 0, 1),
      last: new Date(new Date().getFullYear() + 1, 11, 31),
      start: chosen.days,
    });
    if (days) change({ days });
  };
  return (
    <Column gap={10}>
      <SearchField
        hint="নাম, মোবাইল, TrxID বা কোর্সের নাম"
        value={text}
        onChange={setText}
        onSearch={search}
        onClear={clear}
        trailing={<IconButton icon={<ArrowRight size={20} />} label="খুঁজুন" onPress={search} />}
      />
      <Chips
        label="কোন অবস্থার"
        choices={STATES}
        value={chosen.status}
        onChange={(status) => change({ status })}
      />
      <ChipRow label="কোন ধরনের, কবেকার">
        {KINDS.map(({ value, label }) => (
          <Chip key={label} chosen={chosen.kind === value} onPress={() => change({ kind: value })}>
            {label}
          </Chip>
        ))}
        <Chip icon={<CalendarDays size={16} />} onPress={() => void pickDays()}>
          {chosen.days ? `${isoDay(chosen.days.from)} → ${isoDay(chosen.days.to)}` : 'তারিখ'}
        </Chip>
        {chosen.days && (
          <Chip icon={<X size={16} />} onPress={() => change({ days: null })}>
            তারিখ মুছুন
          </Chip>
        )}
      </ChipRow>
    </Column>
  );
}
