/*
 * Draws the search bar of the log: a text field, a switch for admins only and a refresh button. It
 * keeps no state; text and switch come in as props, and what the user does goes back through
 * callbacks.
 */
import { RefreshCw } from 'lucide-react';
import { Chip } from '../../../kit/fields/chips';
import { putKeyboardAway } from '../../../kit/fields/keyboard';
import { SearchField } from '../../../kit/fields/search_box';
import { IconButton } from '../../../kit/look/button';
import { Box, ResponsiveCenter, Row } from '../../../kit/look/layout';

/** What the log is searched for. Nothing is asked for before the search is sent. */
export function ActivitySearch(props: {
  search: string;
  onChange: (text: string) => void;
  onSearch: () => void;
  adminsOnly: boolean;
  /**
   * Gets the state that is wanted, the opposite of the one shown.
   */
  onAdminsOnly: (is: boolean) => void;
  onRefresh: () => void;
}) {
  const { adminsOnly } = props;
  return (
    <ResponsiveCenter maxWidth={900} padding={[10, 8, 6, 16]}>
      <Row gap={8}>
        <Box grow>
          <SearchField
            hint="পথ বা কাজ খুঁজুন — যেমন exam.submit"
            value={props.search}
            onChange={props.onChange}
            onSearch={() => {
              // On a phone the keyboard could otherwise go on covering the results.
              putKeyboardAway();
              props.onSearch();
            }}
          />
        </Box>
        <Chip chosen={adminsOnly} onPress={() => props.onAdminsOnly(!adminsOnly)}>
          শুধু অ্যাডমিন
        </Chip>
        <IconButton icon={<RefreshCw size={20} />} label="রিফ্রেশ" onPress={props.onRefresh} />
      </Row>
    </ResponsiveCenter>
  );
}
