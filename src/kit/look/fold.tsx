import './fold.css';
import { ChevronDown } from 'lucide-react';
import { type ReactNode, startTransition, useId, useState } from 'react';

/** A part that opens below its title. What it holds is created then, and kept when it closes. */
export function Fold(props: {
  title: ReactNode;
  icon?: ReactNode;
  /** Open at first; later only the person opens and closes it. */
  open?: boolean;
  /** For one of several of which whoever holds them says which is open: hears each press. */
  onToggle?: () => void;
  /** Stands below the title, open or not. */
  always?: ReactNode;
  /** It may hold hundreds of cards: the title answers at once, and they come as soon as they can. */
  long?: boolean;
  children: ReactNode;
  'data-key'?: string;
}) {
  const id = useId();
  const [own, setOpen] = useState(props.open ?? false);
  const open = props.onToggle ? (props.open ?? false) : own;
  const [opened, setOpened] = useState(open);
  return (
    <div className="k-fold">
      <button
        type="button"
        className="k-fold-title"
        aria-expanded={open}
        aria-controls={id}
        data-key={props['data-key']}
        onClick={() => {
          if (props.onToggle) props.onToggle();
          else setOpen(!open);
          if (props.long) startTransition(() => setOpened(true));
          else setOpened(true);
        }}
      >
        {props.icon}
        <span>{props.title}</span>
        <ChevronDown size={20} />
      </button>
      {props.always}
      <div id={id} className="k-fold-content" data-long={props.long || undefined} hidden={!open}>
        {opened && props.children}
      </div>
    </div>
  );
}
