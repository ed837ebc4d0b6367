import type { LucideIcon } from 'lucide-react';

/** At the side of the page, to the one beside it. */
export function SideArrow(props: {
  side: 'before' | 'after';
  icon: LucideIcon;
  label: string;
  enabled: boolean;
  onPress: () => void;
  'data-key': string;
}) {
  return (
    <button
      type="button"
      className="marker-arrow"
      data-side={props.side}
      data-key={props['data-key']}
      aria-label={props.label}
      title={props.label}
      disabled={!props.enabled}
      onClick={props.onPress}
    >
      <props.icon />
    </button>
  );
}
