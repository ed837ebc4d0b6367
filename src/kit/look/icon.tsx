import type { LucideIcon } from 'lucide-react';
import { type Color, wordColor } from './box';

/** An icon in a color of its own. One without takes that of the words around it by itself. */
export const Icon = (props: { of: LucideIcon; size?: number; color: Color }) => (
  <props.of size={props.size} style={{ flex: 'none', color: wordColor(props.color) }} />
);
