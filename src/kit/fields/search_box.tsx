import { Search, X } from 'lucide-react';
import { useState } from 'react';
import { IconButton } from '../look/button';
import { putKeyboardAway } from './keyboard';
import { TextField } from './text_field';

/** Filters a list: keeps its own text, and tells every change of it at once. */
export function SearchBox({
  hint,
  onChange,
  autoFocus,
}: {
  hint: string;
  onChange: (query: string) => void;
  autoFocus?: boolean;
}) {
  const [query, setQuery] = useState('');
  const change = (next: string) => {
    setQuery(next);
    onChange(next);
  };
  return (
    <TextField
      small
      hint={hint}
      autoFocus={autoFocus}
      value={query}
      onChange={change}
      inputMode="search"
      enterKeyHint="search"
      onSubmit={putKeyboardAway}
      leading={<Search size={18} />}
      trailing={
        query && <IconButton icon={<X size={18} />} label="মুছুন" onPress={() => change('')} />
      }
    />
  );
}
