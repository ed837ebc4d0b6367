import './pressable_card.css';
import { type CSSProperties, createContext, type ReactNode, useContext } from 'react';
import { type BoxProps, boxStyle } from './box';
import { usePress } from './button';

const PressCard = createContext<ReturnType<typeof usePress>[1] | null>(null);

/**
 * A card that answers to a tap and holds buttons, links or headings of its own: a button can't. Its
 * `CardTitle` is the button for people who hear the page or use the keys; fingers and mice find it
 * everywhere on the card, except on what is pressed by itself.
 */
export function PressableCard({
  onPress,
  ...box
}: BoxProps & {
  /** Left out where there is nothing to open. */
  onPress: Parameters<typeof usePress>[0];
}) {
  const [, press] = usePress(onPress);
  const style = { '--corner': `${box.radius ?? 0}px`, ...boxStyle(box) } as CSSProperties;
  return (
    <PressCard value={onPress ? press : null}>
      <div className="k-press-card" data-key={box['data-key']} style={style}>
        {box.children}
      </div>
    </PressCard>
  );
}

/** The words, or the icon with a `label`, that open the `PressableCard` around them. */
export function CardTitle(props: {
  children: ReactNode;
  label?: string;
  /** For one card among others of which one is chosen. */
  pressed?: boolean;
}) {
  const press = useContext(PressCard);
  if (!press) return props.children;
  return (
    // biome-ignore lint/a11y/useSemanticElements: a title breaks its lines, and is cut, as text
    <span
      className="k-press k-card-title"
      role="button"
      tabIndex={0}
      aria-label={props.label}
      aria-pressed={props.pressed}
      onClick={press}
      onKeyDown={(event) => {
        if (event.key !== 'Enter' && event.key !== ' ') return;
        event.preventDefault();
        if (!event.repeat) press(event);
      }}
    >
      {props.children}
    </span>
  );
}
