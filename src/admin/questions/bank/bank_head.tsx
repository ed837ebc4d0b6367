/*
 * Shows the bank's title and total, the buttons for selecting, and the search field. It keeps no
 * state: the typed text, the selecting mode and the loaded pages come in through props, and
 * presses go back out through callbacks. Both the field and its arrow button search by the same
 * function, so they behave alike.
 */
import { ArrowRight, CheckCheck, ListChecks, X } from 'lucide-react';
import { putKeyboardAway } from '../../../kit/fields/keyboard';
import { SearchField } from '../../../kit/fields/search_box';
import { Button, IconButton } from '../../../kit/look/button';
import { Box, Column, ResponsiveCenter, Row } from '../../../kit/look/layout';
import { Text } from '../../../kit/look/text';
import { Renewing } from '../../../kit/page/renewing';
import type { PagedLoad } from '../../../kit/page/use_paged';
import type { RecordMap } from '../../../util/parse';

interface Props {
  /**
   * The bank's paged load; the total and the number of loaded rows are read from it, and
   * `Renewing` gets it too.
   */
  of: PagedLoad<RecordMap, unknown>;
  search: string;
  onType: (search: string) => void;
  /** Searches for what was typed. Typing alone doesn't. */
  onSearch: () => unknown;
  isSelecting: boolean;
  /**
   * Gets the wanted mode, which is the opposite of the present one.
   */
  onSelect: (on: boolean) => void;
  onSelectAll: () => void;
}

/** The search of the question bank, which stays above the list however far that is scrolled. */
export function BankHead(props: Props) {
  const { value } = props.of;
  // Counts the rows loaded so far, not the whole result. With 40 rows loaded out of 200, the
  // heading says 200 and the button for selecting all says 40. Before the first load it is 0,
  // which disables that button.
  const count = value?.rows.length ?? 0;
  // Puts the keyboard away before searching, and returns what `onSearch` returns so that the field
  // and the button can get at it.
  const search = () => {
    putKeyboardAway();
    return props.onSearch();
  };
  return (
    <Box background="surface">
      <ResponsiveCenter maxWidth={820} padding={[4, 16, 8, 16]}>
        <Column gap={4}>
          <Row gap={8}>
            <Box grow>
              <Text heading={2}>প্রশ্নব্যাংক</Text>
              <Text note>{value && `মোট ${value.total}`}</Text>
            </Box>
            {props.isSelecting && (
              <Button
                kind="outlined"
                fit
                small
                icon={<CheckCheck size={18} />}
                disabled={count === 0}
                onPress={props.onSelectAll}
              >
                সব ({count})
              </Button>
            )}
            <Button
              kind="text"
              small
              icon={props.isSelecting ? <X size={18} /> : <ListChecks size={18} />}
              onPress={() => props.onSelect(!props.isSelecting)}
            >
              {props.isSelecting ? 'বাতিল' : 'নির্বাচন'}
            </Button>
          </Row>
          <SearchField
            hint="প্রশ্ন খুঁজুন…"
            value={props.search}
            onChange={props.onType}
            onSearch={search}
            trailing={<IconButton icon={<ArrowRight size={20} />} label="খুঁজুন" onPress={search} />}
          />
        </Column>
      </ResponsiveCenter>
      <Renewing of={props.of} />
    </Box>
  );
}
