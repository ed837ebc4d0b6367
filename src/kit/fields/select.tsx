import { Check, ChevronDown } from 'lucide-react';
import { type ReactNode, useEffect, useRef } from 'react';
import { Value } from '../../util/value';
import { chooseFrom, type MenuEntry } from '../layers/menu';
import { Icon } from '../look/icon';
import { usePage } from '../page/page_context';
import { FieldButton } from './field_button';
import type { FieldLook } from './field_frame';

interface SelectProps<T> extends Omit<FieldLook, 'trailing'> {
  /** "No value" is an entry like the others, with the value null. */
  choices: readonly MenuEntry<T>[];
  value: T;
  /** Hears every choice, also of the entry that is chosen already. */
  onChange: (value: T) => unknown;
  /** What it shows for a value that is not among the choices, or not yet. */
  unlisted?: ReactNode;
  /** Seen while it shows nothing else. */
  hint?: string;
  /** Its name for people who hear the page, where no label shows it. */
  'aria-label'?: string;
  'data-key'?: string;
}

/** A field whose value is chosen from a list. */
export function Select<T>({ choices, value, onChange, unlisted, ...field }: SelectProps<T>) {
  const page = usePage();
  const chosen = choices.find((choice) => choice.value === value);
  const entries = choices.map((entry) =>
    entry === chosen ? { ...entry, label: <Chosen>{entry.label}</Chosen> } : entry,
  );
  // On a slow line the list is often open before all of its entries have come.
  const shown = useRef(new Value<readonly MenuEntry<T>[]>(entries));
  useEffect(() => {
    shown.current.now = entries;
  });
  return (
    <FieldButton
      {...field}
      disabled={field.disabled || choices.length === 0}
      opens="menu"
      text={chosen ? chosen.label : unlisted}
      trailing={<ChevronDown size={20} />}
      onPress={async (anchor) => {
        const label = field.label ?? field['aria-label'];
        const choice = await chooseFrom(page, anchor, shown.current, { chosen: value, label });
        if (choice !== undefined) await onChange(choice);
      }}
    />
  );
}

/** The entry that is chosen already, in the open list. */
function Chosen({ children }: { children: ReactNode }) {
  return (
    <>
      <span style={{ flex: '1 1 0' }}>{children}</span>
      <Icon of={Check} size={18} color="primary" />
    </>
  );
}
