/*
 * Offers a search box, filter chips and a sort menu, and reports what was chosen to its parent.
 * Only the typed text is state of its own; the filter and the order come in as props, so they
 * change on screen only once the parent has taken them over. Each report carries the text and at
 * most one other choice, and the parent has to merge it with what it already holds.
 */
import { ArrowRight } from 'lucide-react';
import { useState } from 'react';
import { Chips } from '../../kit/fields/chips';
import { putKeyboardAway } from '../../kit/fields/keyboard';
import { SearchField } from '../../kit/fields/search_box';
import { Select } from '../../kit/fields/select';
import { IconButton } from '../../kit/look/button';
import { Box, Column, Divider, ResponsiveCenter, Row } from '../../kit/look/layout';

/**
 * The values go to the parent as they are, and 'all' is the one that AdminStudentsTab starts with.
 */
const FILTERS = [
  { value: 'all', label: 'সবাই' },
  { value: 'paid', label: 'টাকা দিয়েছেন' },
  { value: 'active', label: 'এ সপ্তাহে সক্রিয়' },
  { value: 'inactive', label: '৩০ দিন নিষ্ক্রিয়' },
  { value: 'premium', label: 'প্রিমিয়াম' },
  { value: 'blocked', label: 'ব্লক করা' },
];

/**
 * AdminStudentsTab starts with 'recent', so that value has to stay among these for the menu to
 * show a choice.
 */
const SORTS = [
  { value: 'recent', label: 'নতুন আগে' },
  { value: 'exams', label: 'বেশি পরীক্ষা' },
  { value: 'score', label: 'বেশি নম্বর' },
  { value: 'spent', label: 'বেশি টাকা' },
  { value: 'active', label: 'সদ্য সক্রিয়' },
  { value: 'name', label: 'নাম (ক-হ)' },
];

interface Props {
  filter: string;
  sort: string;
  /**
   * Called for each search, and each change of filter or order, always with the typed text. Typing alone
   * doesn't search.
   */
  onSearch: (search: { q: string; filter?: string; sort?: string }) => void;
}

/** Whom the desk shows, and in which order. */
export function StudentSearch({ filter, sort, onSearch }: Props) {
  // Kept apart from the parent's search, so that typing changes the box without asking for
  // anything.
  const [q, setQ] = useState('');
  // Shared by the search box and the arrow button, so both put the keyboard away and send the same
  // text.
  const search = () => {
    putKeyboardAway();
    onSearch({ q });
  };
  // Sends the empty text outright, because q still holds the old text until the next render.
  const clear = () => {
    setQ('');
    onSearch({ q: '' });
  };
  // Picking a filter or an order also sends q as it stands, so text typed but not yet searched for
  // takes effect with it.
  return (
    <Box background="surface">
      <ResponsiveCenter maxWidth={1000} padding={[10, 16, 8, 16]}>
        <Column gap={8}>
          <SearchField
            hint="নাম, মোবাইল, ইমেইল বা আইডি লিখে খুঁজুন"
            value={q}
            onChange={setQ}
            onSearch={search}
            autoFocus
            onClear={clear}
            trailing={<IconButton icon={<ArrowRight size={20} />} label="খুঁজুন" onPress={search} />}
          />
          <Row gap={10}>
            <Box grow>
              <Chips
                scroll
                label="কাদের দেখাবে"
                choices={FILTERS}
                value={filter}
                onChange={(filter) => onSearch({ q, filter })}
              />
            </Box>
            <Box width={136}>
              <Select
                small
                aria-label="সাজানো"
                choices={SORTS}
                value={sort}
                onChange={(sort) => onSearch({ q, sort })}
              />
            </Box>
          </Row>
        </Column>
      </ResponsiveCenter>
      <Divider />
    </Box>
  );
}
