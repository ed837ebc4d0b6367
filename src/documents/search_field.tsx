import { Search } from 'lucide-react';
import { putKeyboardAway } from '../kit/fields/keyboard';
import { TextField } from '../kit/fields/text_field';

/** Filters a page whose owner keeps the text: it stands there again when the field comes back. */
export const SearchField = (props: {
  hint: string;
  query: string;
  onChange: (query: string) => void;
}) => (
  <TextField
    small
    hint={props.hint}
    value={props.query}
    onChange={props.onChange}
    inputMode="search"
    enterKeyHint="search"
    onSubmit={putKeyboardAway}
    leading={<Search size={18} />}
  />
);
