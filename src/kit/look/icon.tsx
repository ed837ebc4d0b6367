import type { LucideIcon } from 'lucide-react';
import { type Colour, inkColour } from './box';

/** An icon in a colour of its own. One without takes that of the words around it by itself. */
export const Icon = (props: { of: LucideIcon; size?: number; color: Colour }) => (
  <props.of size={props.size} style={{ flex: 'none', color: inkColour(props.color) }} />
);
