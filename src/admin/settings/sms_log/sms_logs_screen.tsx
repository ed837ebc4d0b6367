/*
 * Shows the SMS log page by page, with cost sums, a search box and filter chips above the list.
 * `filter` is what the log is loaded with, while `search` is only the text in the box; they meet
 * when `narrow` builds the next filter. `usePaged` loads through `readLog`, and its value feeds
 * the summary, the type chips and the rows. Searching, clearing and pressing a chip all go through
 * `narrow`, and from there through `choose`.
 */
import { CalendarDays, RefreshCw, X } from 'lucide-react';
import { useState } from 'react';
import type { SmsFilter } from '../../../api/desks/settings_calls';
import { Chip, ChipRow } from '../../../kit/fields/chips';
import { putKeyboardAway } from '../../../kit/fields/keyboard';
import { SearchField } from '../../../kit/fields/search_box';
import { IconButton } from '../../../kit/look/button';
import { Empty } from '../../../kit/look/empty';
import { Column, ResponsiveCenter } from '../../../kit/look/layout';
import { LightList } from '../../../kit/page/light_list';
import { Loaded } from '../../../kit/page/load';
import { Page } from '../../../kit/page/page';
import { usePage } from '../../../kit/page/page_context';
import { PagedFoot } from '../../../kit/page/paged_foot';
import { Renewing } from '../../../kit/page/renewing';
import { usePaged } from '../../../kit/page/use_paged';
import { pickDateRange } from '../../../kit/pickers/pickers';
import { DAY, isoDay } from '../../../util/dates';
import { asMap, asText, type JsonMap } from '../../../util/parse';
import { ALL, isNarrowed, readLog, type SmsRow } from './sms_log';
import { SmsRowCard } from './sms_row_card';
import { SmsSummary } from './sms_summary';

/** Every text message that went out or should have, and what they have cost. */
export function SmsLogsScreen() {
  const [filter, setFilter] = useState(ALL);
  const [search, setSearch] = useState('');
  const log = usePaged(readLog, filter, {
    idOf: ({ key }: SmsRow) => key,
  });
  // `readLog` returns the backend's answer under `reply`, hence the second one. Until a page has
  // loaded the empty object takes its place, so the summary and the filters can render from the
  // start.
  const reply = log.value?.reply.reply ?? {};
  const choose = log.choosing(filter, setFilter);
  // Takes along what stands in the search box, so words that were typed but not yet searched count
  // as soon as a chip is pressed. `change` is spread last and wins. With ' 017 ' in the box, a
  // press on the failed chip gives search '017' and status 'failed'.
  const narrow = (change: Partial<SmsFilter>) =>
    choose({ ...filter, search: search.trim(), ...change });
  const find = (text: string) => {
    putKeyboardAway();
    narrow({ search: text.trim() });
  };
  const clear = () => {
    setSearch('');
    // The empty text is passed on explicitly: `setSearch` does not change `search` within this
    // render, so `narrow` alone would send the old words again.
    find('');
  };

  return (
    <Page
      title="SMS তালিকা ও খরচ"
      fill
      head={<Renewing of={log} />}
      actions={
        <IconButton
          icon={<RefreshCw size={22} />}
          label="রিফ্রেশ"
          disabled={log.busy}
          onPress={log.pull}
        />
      }
    >
      <ResponsiveCenter maxWidth={760} padding={16} grow>
        <Column gap={12} grow>
          <SmsSummary reply={reply} isNarrowed={isNarrowed(filter)} />
          <SearchField
            hint="নম্বর, নাম বা বার্তার লেখা দিয়ে খুঁজুন…"
            value={search}
            onChange={setSearch}
            onSearch={() => find(search)}
            onClear={clear}
          />
          <Filters filter={filter} types={asMap(reply.types)} onChange={narrow} />
          <Loaded of={log}>
            {({ rows, turn }) =>
              rows.length > 0 ? (
                <>
                  <LightList turn={turn}>
                    {rows.map(({ key, sms }) => (
                      <SmsRowCard key={key} sms={sms} />
                    ))}
                  </LightList>
                  <PagedFoot of={log} more="আরও দেখুন" waiting="আসছে…" end={null} />
                </>
              ) : (
                <Empty>
                  {'কোনো SMS পাওয়া যায়নি।\n\nগেটওয়ে চালু হওয়ার পর যত SMS যাবে, সবগুলো এখানে খরচসহ জমা হবে।'}
                </Empty>
              )
            }
          </Loaded>
        </Column>
      </ResponsiveCenter>
    </Page>
  );
}

const STATUSES = [
  { value: 'sent', label: 'সফল' },
  { value: 'failed', label: 'ব্যর্থ' },
];

/**
 * Keeps no choice itself: chips are marked from `filter`, and a press reports only the fields it
 * changes. The first chip clears status and type together but leaves the days alone.
 */
function Filters(props: {
  filter: SmsFilter;
  types: JsonMap;
  onChange: (change: Partial<SmsFilter>) => void;
}) {
  const page = usePage();
  const { filter, types, onChange } = props;
  const { status, type, from, to } = filter;
  const pickDays = async () => {
    // The picker starts from the stored range only if both ends are there.
    const stored = from && to ? { from: localDay(from), to: localDay(to) } : null;
    const last = new Date(Date.now() + DAY);
    const days = await pickDateRange(page, { first: new Date(2025, 0, 1), last, start: stored });
    // Without an answer from the picker the filter stays as it was. Both ends are set together,
    // because the date chips and `isNarrowed` look at `from` alone.
    if (days) onChange({ from: isoDay(days.from), to: isoDay(days.to) });
  };
  /** The new choice after a press: a press on the chosen entry clears it. */
  const other = (value: string, now: string | null) => (value === now ? null : value);
  return (
    <ChipRow label="ছাঁকনি" scroll>
      <Chip
        chosen={status === null && type === null}
        onPress={() => onChange({ status: null, type: null })}
      >
        সব
      </Chip>
      {STATUSES.map(({ value, label }) => (
        <Chip
          key={value}
          chosen={status === value}
          onPress={() => onChange({ status: other(value, status) })}
        >
          {label}
        </Chip>
      ))}
      {Object.entries(types).map(([value, label]) => (
        <Chip
          key={value}
          chosen={type === value}
          onPress={() => onChange({ type: other(value, type) })}
        >
          {asText(label)}
        </Chip>
      ))}
      <Chip icon={<CalendarDays size={16} />} chosen={from !== null} onPress={pickDays}>
        {from ? `${from} → ${to}` : 'তারিখ'}
      </Chip>
      {from && (
        <Chip icon={<X size={16} />} onPress={() => onChange({ from: null, to: null })}>
          তারিখ মুছুন
        </Chip>
      )}
    </ChipRow>
  );
}

/**
 * The time part matters: a bare '2025-03-05' is read as midnight UTC, which is still 4 March west
 * of Greenwich. With `T00:00` it is midnight on the local calendar, so the picker opens on the day
 * that was chosen.
 */
const localDay = (day: string) => new Date(`${day}T00:00`);
