import { Search, X } from 'lucide-react';
import { type ReactNode, useState } from 'react';
import { IconButton } from '../look/button';
import { hasKeyboard, putKeyboardAway } from './keyboard';
import { TextField } from './text_field';

/** Where people write what they look for; its owner keeps the text. */
export const SearchField = (props: {
  hint: string;
  value: string;
  onChange: (query: string) => void;
  /** What Enter does, where the search does not follow every letter. */
  onSearch?: () => void;
  /** For a page that is opened to search: it has the focus, unless that would bring up a phone's keyboard. */
  autoFocus?: boolean;
  /** Empties it, with a button that is there while there is something in it. */
  onClear?: () => void;
  trailing?: ReactNode;
}) => {
  const { onSearch = putKeyboardAway, onClear, trailing, ...field } = props;
  const clear = onClear && props.value && (
    <IconButton icon={<X size={18} />} label="মুছুন" onPress={onClear} />
  );
  const [focus] = useState(() => props.autoFocus && hasKeyboard());
  return (
    <TextField
      {...field}
      autoFocus={focus}
      small
      inputMode="search"
      enterKeyHint="search"
      onSubmit={onSearch}
      leading={<Search size={18} />}
      trailing={
        (clear || trailing) && (
          <>
            {clear}
            {trailing}
          </>
        )
      }
      twoTrailing={Boolean(clear && trailing)}
    />
  );
};

/** Filters a list: keeps its own text, and tells every change of it at once. */
export function SearchBox({
  hint,
  onChange,
  onEnter,
  autoFocus,
}: {
  hint: string;
  onChange: (query: string) => void;
  /** What Enter does with what was found. */
  onEnter?: () => void;
  autoFocus?: boolean;
}) {
  const [query, setQuery] = useState('');
  const change = (next: string) => {
    setQuery(next);
    onChange(next);
  };
  return (
    <SearchField
      hint={hint}
      autoFocus={autoFocus}
      onSearch={onEnter}
      value={query}
      onChange={change}
      onClear={() => change('')}
    />
  );
}
