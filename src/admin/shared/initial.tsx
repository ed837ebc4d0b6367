/*
 * Draws the first character of a name, in upper case, as a coloured badge, or "?" where the name
 * is blank.
 */
import './initial.css';
import { type Colour, tone } from '../../kit/look/box';
import { asText } from '../../util/parse';
import { characters } from '../../util/text';

/** What stands for a person without a picture. */
export const initial = (name: unknown): string =>
  (characters(asText(name).trim())[0] ?? '?').toUpperCase();

/**
 * React would write `false` out as data-large="false", so it becomes undefined, which leaves the
 * attribute out.
 */
export const Initial = (props: { name: unknown; color: Colour; large?: boolean }) => (
  <span
    className="person-initial"
    style={tone(props.color)}
    data-large={props.large || undefined}
    aria-hidden
  >
    {initial(props.name)}
  </span>
);
