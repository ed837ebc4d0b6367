import './chips.css';
import { X } from 'lucide-react';
import { type CSSProperties, type ReactNode, useId } from 'react';
import { type Color, groundColor, wordColor } from '../look/box';
import { usePress } from '../look/button';

interface ChipProps {
  children: ReactNode;
  /** Left out on a chip that does something instead of being chosen. */
  chosen?: boolean;
  /** Hears every tap, also on the chip that is chosen already. */
  onPress?: (pressed: HTMLElement) => unknown;
  /** Puts a mark at its end that takes it away. */
  onRemove?: () => unknown;
  icon?: ReactNode;
  /** What a short word on it stands for, seen when the pointer rests there. */
  title?: string;
  /** The ground of the chosen chip, and the words on it. */
  fill?: Color;
  color?: Color;
  disabled?: boolean;
  'data-key'?: string;
}

/** A small thing to choose, do or take away, among others. */
export function Chip({ chosen, fill, color, onRemove, ...props }: ChipProps) {
  const id = useId();
  const [work, press] = usePress(onRemove ?? props.onPress);
  const style = {
    '--chip': fill && groundColor(fill),
    '--chip-words': fill && wordColor(fill),
    '--on-chip': color ? groundColor(color) : fill && groundColor('white'),
  } as CSSProperties;
  const words = (
    <>
      {props.icon}
      <span id={id}>{props.children}</span>
    </>
  );
  if (onRemove) {
    return (
      <span className="k-chip" data-key={props['data-key']}>
        {words}
        <button
          type="button"
          id={`${id}-remove`}
          aria-label="সরান"
          aria-labelledby={`${id}-remove ${id}`}
          disabled={props.disabled}
          aria-disabled={work !== 'none' || undefined}
          onClick={press}
        >
          <X size={16} />
        </button>
      </span>
    );
  }
  return (
    <button
      type="button"
      className="k-chip"
      style={style}
      data-key={props['data-key']}
      title={props.title}
      aria-pressed={chosen}
      aria-busy={work === 'running' || undefined}
      aria-disabled={work !== 'none' || undefined}
      disabled={props.disabled}
      onClick={press}
    >
      {words}
    </button>
  );
}

export interface ChipChoice<T> {
  value: T;
  label: ReactNode;
  icon?: ReactNode;
  fill?: Color;
  disabled?: boolean;
  'data-key'?: string;
}

interface ChipsProps<T> {
  /** What is being chosen, for people who hear the page. */
  label: string;
  choices: readonly ChipChoice<T>[];
  disabled?: boolean;
  /** One line that scrolls sideways, instead of as many lines as needed. */
  scroll?: boolean;
}

/** Chips of which one is chosen. A tap on that one is reported too. */
export function Chips<T>(props: ChipsProps<T> & { value: T; onChange: (value: T) => unknown }) {
  return (
    <ChipList
      {...props}
      isChosen={(value) => value === props.value}
      onPress={(value) => props.onChange(value)}
    />
  );
}

/** Chips of which any number is chosen, in the order in which they were. */
export function MultiChips<T>(
  props: ChipsProps<T> & { values: readonly T[]; onChange: (values: T[]) => unknown },
) {
  const { values } = props;
  return (
    <ChipList
      {...props}
      isChosen={(value) => values.includes(value)}
      onPress={(value) =>
        props.onChange(
          values.includes(value) ? values.filter((other) => other !== value) : [...values, value],
        )
      }
    />
  );
}

function ChipList<T>(
  props: ChipsProps<T> & { isChosen: (value: T) => boolean; onPress: (value: T) => unknown },
) {
  return (
    <ChipRow label={props.label} scroll={props.scroll}>
      {props.choices.map(({ value, label, ...chip }) => (
        <Chip
          key={String(value)}
          {...chip}
          disabled={props.disabled || chip.disabled}
          chosen={props.isChosen(value)}
          onPress={() => props.onPress(value)}
        >
          {label}
        </Chip>
      ))}
    </ChipRow>
  );
}

/** Chips of several kinds beside each other. */
export function ChipRow(props: {
  label?: string;
  scroll?: boolean;
  /** For chips that write into a field: a press leaves the focus, and the keyboard, with it. */
  keepFocus?: boolean;
  children: ReactNode;
}) {
  return (
    // biome-ignore lint/a11y/useSemanticElements: a fieldset lays its content out in its own way
    <div
      role="group"
      aria-label={props.label}
      className="k-chips"
      data-scroll={props.scroll || undefined}
      onMouseDown={props.keepFocus ? (event) => event.preventDefault() : undefined}
    >
      {props.children}
    </div>
  );
}
