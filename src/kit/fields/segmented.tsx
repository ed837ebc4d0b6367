import './segmented.css';
import { Check } from 'lucide-react';
import { type ReactNode, useId } from 'react';
import { usePress } from '../look/button';
import { OwnWidth } from '../look/own_width';

interface Segment<T> {
  value: T;
  label: string;
  /** In place of the label and its icon where there is little room. */
  short?: string;
  icon?: ReactNode;
  'data-key'?: string;
}

interface SegmentedProps<T> {
  /** What is being chosen, for people who hear the page. */
  label: string;
  segments: readonly Segment<T>[];
  value: T;
  onChange: (value: T) => unknown;
  disabled?: boolean;
  /** With less room of its own than this it is narrow: short labels or, without those, a column. */
  narrowBelow?: number;
}

/** A few choices beside each other, one of them chosen. */
export function Segmented<T>({ narrowBelow, ...props }: SegmentedProps<T>) {
  if (narrowBelow === undefined) return <Segments {...props} narrow={false} />;
  return <OwnWidth>{(width) => <Segments {...props} narrow={width < narrowBelow} />}</OwnWidth>;
}

function Segments<T>(props: SegmentedProps<T> & { narrow: boolean }) {
  const { segments, value, narrow } = props;
  const name = useId();
  const column = narrow && !segments.some((segment) => segment.short);
  return (
    <div
      role="radiogroup"
      aria-label={props.label}
      className="k-segments"
      data-column={column || undefined}
    >
      {segments.map((segment) => (
        <SegmentLabel
          key={String(segment.value)}
          {...segment}
          name={name}
          narrow={narrow}
          chosen={segment.value === value}
          disabled={props.disabled}
          onPress={() => props.onChange(segment.value)}
        />
      ))}
    </div>
  );
}

function SegmentLabel<T>(
  props: Segment<T> & {
    name: string;
    narrow: boolean;
    chosen: boolean;
    disabled?: boolean;
    onPress: () => unknown;
  },
) {
  const { icon, chosen } = props;
  const short = props.narrow ? props.short : undefined;
  const [work, press] = usePress(props.onPress);
  return (
    <label className="k-segment">
      <input
        type="radio"
        name={props.name}
        checked={chosen}
        disabled={props.disabled}
        aria-disabled={work !== 'none' || undefined}
        data-key={props['data-key']}
        onChange={press}
      />
      {icon && !short && (
        <span className="k-segment-icon">{chosen ? <Check size={18} /> : icon}</span>
      )}
      <span>{short || props.label}</span>
    </label>
  );
}
