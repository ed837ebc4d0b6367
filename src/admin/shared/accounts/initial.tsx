import './initial.css';
import type { LucideIcon } from 'lucide-react';
import { type Color, tone } from '../../../kit/look/box';
import { asText } from '../../../util/parse';
import { characters } from '../../../util/text';

/** The first letter of a name, shown in place of a person's picture. */
export const initial = (name: unknown): string =>
  (characters(asText(name).trim())[0] ?? '?').toUpperCase();

export const Initial = (props: { name: unknown; color: Color; large?: boolean }) => (
  <span
    className="person-initial"
    style={tone(props.color)}
    data-large={props.large || undefined}
    aria-hidden
  >
    {initial(props.name)}
  </span>
);

/** An icon in place of a person's picture, where their role matters more than their name. */
export const RoleSign = ({ icon: Sign, color }: { icon: LucideIcon; color: Color }) => (
  <span className="person-initial" style={tone(color)}>
    <Sign size={20} />
  </span>
);
