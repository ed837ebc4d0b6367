import './place_row.css';
import type { Place } from './places';

interface PlaceRowProps {
  place: Place;
  /** It is the page beside the sidebar now. */
  here?: boolean;
  onPress: () => void;
}

/** One line of the menu or the sidebar. */
export function PlaceRow({ place: { label, icon: Icon, begins }, here, onPress }: PlaceRowProps) {
  return (
    <button
      type="button"
      className="place-row"
      aria-current={here ? 'page' : undefined}
      data-begins={begins || undefined}
      onClick={onPress}
    >
      <Icon size={22} />
      {label}
    </button>
  );
}
