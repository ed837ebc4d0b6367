import { createContext, type ReactNode, useContext, useId } from 'react';
import { usePress } from '../look/button';
import { Column } from '../look/layout';
import { ChoiceRow, type ChoiceRowProps } from './choice_row';

interface Group {
  name: string;
  value: unknown;
  choose: (value: unknown) => unknown;
}

const GroupContext = createContext<Group | null>(null);

/**
 * One choice among the `RadioRow`s inside, wherever they stand in it. The arrow keys choose too, so
 * what a choice changes should stay on the page.
 */
export function RadioGroup<T>(props: {
  /** What is being chosen, for people who hear the page. */
  label: string;
  value: T;
  onChange: (value: T) => unknown;
  gap?: number;
  children: ReactNode;
}) {
  const name = useId();
  const choose = props.onChange as (value: unknown) => unknown;
  return (
    <div role="radiogroup" aria-label={props.label}>
      <GroupContext value={{ name, value: props.value, choose }}>
        <Column gap={props.gap ?? 0}>{props.children}</Column>
      </GroupContext>
    </div>
  );
}

/** A choice of the group around it; `framed` in a box that lights up when it is the chosen one. */
export function RadioRow({ value, ...row }: ChoiceRowProps & { value: unknown; framed?: boolean }) {
  const group = useContext(GroupContext);
  const [work, press] = usePress(() => group?.choose(value));
  return (
    <ChoiceRow
      {...row}
      mark={
        <input
          type="radio"
          className="k-mark"
          name={group?.name}
          checked={group?.value === value}
          disabled={row.disabled}
          aria-label={row['aria-label']}
          data-key={row['data-key']}
          aria-disabled={work !== 'none' || undefined}
          onChange={press}
        />
      }
    />
  );
}
