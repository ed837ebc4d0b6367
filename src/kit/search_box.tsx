import { Search, X } from 'lucide-react';
import { useState } from 'react';
import { IconButton } from './button';
import { TextField } from './text_field';

/** Filters a list: keeps its own text, and tells every change of it at once. */
export function SearchBox({ hint, onChange }: { hint: string; onChange: (query: string) => void }) {
  const [query, setQuery] = useState('');
  const change = (next: string) => {
    setQuery(next);
    onChange(next);
  };
  return (
    <TextField
      small
      hint={hint}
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

/** The list is filtered already, and a phone's keyboard only stands before it. */
function putKeyboardAway(): void {
  if (matchMedia('(pointer: coarse)').matches) (document.activeElement as HTMLElement).blur();
}
