import './dialog.css';
import type { KeyboardEvent, ReactNode } from 'react';
import { Value } from '../../util/value';
import { type Color, wordColor } from '../look/box';
import { IconButton } from '../look/button';
import { useValue } from '../look/use_value';
import type { PageRoute } from '../page/navigator';
import { usePage } from '../page/page_context';

export interface MenuEntry<T> {
  value: T;
  label: ReactNode;
  icon?: ReactNode;
  color?: Color;
  disabled?: boolean;
  /** A line parts it from what stands above it. */
  apart?: boolean;
  'data-key'?: string;
}

interface MenuOptions<T> {
  chosen?: T;
  label?: string;
}

/**
 * Shows entries to choose from at an anchor; a `Value` of them may change while they are shown. Resolves
 * with the chosen value, also when it is the one chosen already, or with nothing when the menu was
 * dismissed.
 */
export function chooseFrom<T>(
  page: PageRoute,
  anchor: Element,
  entries: readonly MenuEntry<T>[] | Value<readonly MenuEntry<T>[]>,
  options: MenuOptions<T> = {},
): Promise<T | undefined> {
  const shown = entries instanceof Value ? entries : new Value(entries);
  return page.menu<T>(anchor, (close) => <Menu of={shown} options={options} close={close} />, {
    label: options.label,
  });
}

function Menu<T>(props: {
  of: Value<readonly MenuEntry<T>[]>;
  options: MenuOptions<T>;
  close: (value: T) => void;
}) {
  const { of, options, close } = props;
  const entries = useValue(of);
  const first = Math.max(
    0,
    entries.findIndex((entry) => entry.value === options.chosen),
  );
  return (
    // biome-ignore lint/a11y/noStaticElementInteractions: the panel around it is the menu
    <div className="k-menu" onKeyDown={moveFocus}>
      {entries.map((entry, at) => (
        <button
          // biome-ignore lint/suspicious/noArrayIndexKey: a value may be anything, and an entry holds nothing
          key={at}
          type="button"
          role="menuitemradio"
          aria-checked={'chosen' in options && entry.value === options.chosen}
          aria-disabled={entry.disabled || undefined}
          className="k-menu-item"
          data-key={entry['data-key']}
          data-apart={entry.apart || undefined}
          style={entry.color && { color: wordColor(entry.color) }}
          // biome-ignore lint/a11y/noAutofocus: the arrow keys start from here
          autoFocus={at === first}
          onClick={() => {
            if (!entry.disabled) close(entry.value);
          }}
        >
          {entry.icon}
          {entry.label}
        </button>
      ))}
    </div>
  );
}

/** An icon that opens a menu; `onChoose` hears what was chosen, and may answer a promise as a `Button`. */
export function MenuButton<T>(props: {
  icon: ReactNode;
  label: string;
  entries: readonly MenuEntry<T>[];
  onChoose: (value: T) => unknown;
  disabled?: boolean;
  'data-key'?: string;
}) {
  const page = usePage();
  return (
    <IconButton
      icon={props.icon}
      label={props.label}
      disabled={props.disabled}
      data-key={props['data-key']}
      onPress={async (anchor) => {
        const value = await chooseFrom(page, anchor, props.entries, { label: props.label });
        if (value !== undefined) await props.onChoose(value);
      }}
    />
  );
}

/** The arrow keys walk the entries; a letter jumps to the next one that begins with it. */
function moveFocus(event: KeyboardEvent<HTMLDivElement>): void {
  const items = [...event.currentTarget.querySelectorAll('button')];
  const at = items.indexOf(document.activeElement as HTMLButtonElement);
  const { key } = event;
  let next: HTMLButtonElement | undefined;
  if (key === 'ArrowDown') next = items[(at + 1) % items.length];
  else if (key === 'ArrowUp') next = items.at(at <= 0 ? -1 : at - 1);
  else if (key === 'Home') next = items[0];
  else if (key === 'End') next = items.at(-1);
  else if (key.length === 1 && key !== ' ') {
    const begins = (item: HTMLButtonElement) =>
      item.textContent?.toLowerCase().startsWith(key.toLowerCase());
    next = [...items.slice(at + 1), ...items.slice(0, at + 1)].find(begins);
  } else return;
  event.preventDefault();
  next?.focus();
}
