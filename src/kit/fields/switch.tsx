import { usePress } from '../look/button';
import { ChoiceRow, type ChoiceRowProps } from './choice_row';

interface SwitchProps extends ChoiceRowProps {
  on: boolean;
  /** Hears what the person wants. When it answers a promise, no tap counts until a moment after its end. */
  onChange: (on: boolean) => unknown;
}

/** Shows the record that it is given: it never turns by itself, only when its owner says so. */
export function Switch(props: SwitchProps) {
  return <Toggle {...props} role="switch" atEnd />;
}

/** A `Switch` that looks like a box to tick: for one entry among others, or for a yes to something. */
export function Checkbox(props: SwitchProps) {
  return <Toggle {...props} />;
}

function Toggle({ on, onChange, ...row }: SwitchProps & { role?: 'switch'; atEnd?: boolean }) {
  const [work, press] = usePress(() => onChange(!on));
  const busy = work === 'running';
  return (
    <ChoiceRow
      {...row}
      busy={busy}
      mark={
        <input
          type="checkbox"
          role={row.role}
          className="k-mark"
          checked={on}
          disabled={row.disabled}
          aria-busy={busy || undefined}
          aria-disabled={work !== 'none' || undefined}
          aria-label={row['aria-label']}
          data-key={row['data-key']}
          onChange={press}
        />
      }
    />
  );
}
