import './segmented.css';
import { Check } from 'lucide-react';
import { type ReactNode, useId } from 'react';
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
  onChange: (value: T) => void;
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
        <label key={String(segment.value)} className="k-segment">
          <input
            type="radio"
            name={name}
            checked={segment.value === value}
            disabled={props.disabled}
            data-key={segment['data-key']}
            onChange={() => props.onChange(segment.value)}
          />
          {segment.icon && !(narrow && segment.short) && (
            <span className="k-segment-icon">
              {segment.value === value ? <Check size={18} /> : segment.icon}
            </span>
          )}
          <span>{(narrow && segment.short) || segment.label}</span>
        </label>
      ))}
    </div>
  );
}
