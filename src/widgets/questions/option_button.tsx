import './option_button.css';
import type { ReactNode } from 'react';
import { RichLine } from '../../question_text/rich_text';

interface Props {
  text: string;
  chosen: boolean;
  /** Left out while nothing can be chosen. */
  onPress: (() => void) | undefined;
  /** What came of it, for the look of its page. */
  'data-outcome'?: string;
  /** Stands at its end. */
  children?: ReactNode;
}

/** An answer to a question, to be chosen. */
export const OptionButton = ({ text, chosen, onPress, children, ...data }: Props) => (
  <button
    type="button"
    className="option-button"
    aria-pressed={chosen}
    aria-disabled={!onPress || undefined}
    onClick={onPress}
    {...data}
  >
    <span />
    <RichLine text={text} size={15} grow />
    {children}
  </button>
);
