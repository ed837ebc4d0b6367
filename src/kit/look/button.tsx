import './button.css';
import {
  type CSSProperties,
  createContext,
  type MouseEvent,
  type ReactNode,
  useContext,
  useRef,
  useState,
} from 'react';
import { changes } from '../../util/changes';
import { HoldContext } from '../page/held';
import { REST, tellIgnored } from '../page/press_guard';
import { type BoxProps, boxStyle, type Color, groundColor, wordColor } from './box';
import { useLongPress } from './long_press';

/**
 * What a press began; it rests for a moment after its end. It is held while the part of the page around it
 * waits for its new state.
 */
export type Work = 'none' | 'running' | 'resting' | 'held';

/** How far the sending of the form around is. */
export const Sending = createContext<Work>('none');

/** The id of the form that buttons outside of it send, as those in a page's bar. */
export const FormElsewhere = createContext<string | undefined>(undefined);

/** Why a press is ignored. */
const WORKS = 'it is at work, or rests after that';
const WAITS = 'its row waits for its new state';

/** Hears where it was pressed, so that a menu can open there. */
type Press = (pressed: HTMLElement) => unknown;

/**
 * Runs a press. Where that answers a promise, further ones count from a moment after its end: a double
 * press sends nothing twice, on any line.
 */
export function usePress(
  onPress: Press | undefined,
): [work: Work, press: (event: { currentTarget: HTMLElement }) => void] {
  const [work, setWork] = useState<Work>('none');
  const isBusy = useRef(false);
  const part = useContext(HoldContext);
  const press = (event: { currentTarget: HTMLElement }) => {
    if (isBusy.current || part?.isHeld) {
      return tellIgnored(event.currentTarget, isBusy.current ? WORKS : WAITS);
    }
    const begun = changes.begun.now;
    const result = onPress?.(event.currentTarget);
    if (!(result instanceof Promise)) return;
    isBusy.current = true;
    part?.hold(result, begun);
    setWork('running');
    const rest = () => {
      setWork('resting');
      setTimeout(() => {
        isBusy.current = false;
        setWork('none');
      }, REST);
    };
    // A failure goes on unhandled, to where the client's reports find it.
    void result.finally(rest);
  };
  return [work === 'none' && part?.isHeld ? 'held' : work, press];
}

interface ButtonProps {
  children: ReactNode;
  /**
   * When it answers a promise, the button shows that it is busy, and takes no press until a moment
   * after its end. So what sends something returns its promise; a page that it opens is `void`.
   */
  onPress?: Press;
  kind?: 'filled' | 'outlined' | 'text' | 'brand' | 'gold' | 'orange' | 'danger';
  icon?: ReactNode;
  /** As wide as its label, instead of all the room there is. */
  fit?: boolean;
  small?: boolean;
  disabled?: boolean;
  /** Whether it shows that it is busy, where the press's promise doesn't tell; false where its words do. */
  busy?: boolean;
  color?: Color;
  /** The ground under white words, where the color means something. */
  fill?: Color;
  autoFocus?: boolean;
  /** Sends the form that it stands in; in a page's bar or at its foot, the page's own `Form`. */
  submit?: boolean;
  'data-key'?: string;
}

export function Button({ kind = 'filled', icon, busy, disabled, ...props }: ButtonProps) {
  const [own, press] = usePress(props.onPress);
  const sending = useContext(Sending);
  const works = props.submit ? [own, sending] : [own];
  const waiting = busy ?? works.includes('running');
  const held = waiting || works.some((work) => work !== 'none');
  const form = useContext(FormElsewhere);
  return (
    <button
      type={props.submit ? 'submit' : 'button'}
      form={props.submit ? form : undefined}
      className="k-button"
      data-kind={kind}
      data-fit={props.fit || undefined}
      data-small={props.small || undefined}
      data-key={props['data-key']}
      data-fill={Boolean(props.fill) || undefined}
      style={colored(props)}
      disabled={disabled}
      aria-busy={waiting || undefined}
      aria-disabled={held || undefined}
      // biome-ignore lint/a11y/noAutofocus: a dialog's first answer takes the focus
      autoFocus={props.autoFocus}
      // Switched off it would lose the focus: while it is held it only ignores a press, or the form's Enter.
      onClick={held ? ignore(works) : press}
    >
      {icon}
      {props.children}
      {waiting && <Spinner size={20} />}
    </button>
  );
}

/** Says why, see `tellIgnored`. */
const ignore = (works: readonly Work[]) => (event: MouseEvent<HTMLElement>) => {
  event.preventDefault();
  tellIgnored(event.currentTarget, works.includes('held') ? WAITS : WORKS);
};

const colored = ({ color, fill }: Pick<ButtonProps, 'color' | 'fill'>) =>
  ({
    '--words': color && wordColor(color),
    '--fill': fill && groundColor(fill),
  }) as CSSProperties;

/** An icon to press; its name is heard, and seen when the pointer rests on it. Busy as a `Button` is. */
export function IconButton(props: {
  icon: ReactNode;
  label: string;
  onPress?: Press;
  disabled?: boolean;
  /** For one that stays on or off. */
  pressed?: boolean;
  color?: Color;
  /** A disc in the brand's color, for what is pressed most on its page. */
  filled?: boolean;
  /** A press leaves the focus, and the keyboard, with the field where somebody writes. */
  keepFocus?: boolean;
  'data-key'?: string;
}) {
  const [work, press] = usePress(props.onPress);
  const running = work === 'running';
  return (
    <button
      type="button"
      className="k-icon-button"
      data-key={props['data-key']}
      style={props.color && { color: wordColor(props.color) }}
      data-filled={props.filled || undefined}
      aria-label={props.label}
      title={props.label}
      aria-pressed={props.pressed}
      disabled={props.disabled}
      aria-busy={running || undefined}
      aria-disabled={work !== 'none' || undefined}
      onMouseDown={props.keepFocus ? (event) => event.preventDefault() : undefined}
      onClick={press}
    >
      {props.icon}
      {running && <Spinner size={20} />}
    </button>
  );
}

/**
 * Makes a whole card or row answer to a tap. Buttons and links inside it keep their own taps to
 * themselves.
 */
export function Pressable({
  onPress,
  onLongPress,
  disabled,
  label,
  pressed,
  children,
  ...box
}: BoxProps & {
  onPress: Press;
  /** A finger that stays down, the right button or the menu key: selects the card, as a rule. */
  onLongPress?: Press;
  disabled?: boolean;
  label?: string;
  /** For one among others of which one is chosen. */
  pressed?: boolean;
}) {
  const [work, press] = usePress(onPress);
  const off = disabled || work !== 'none';
  const own = (event: { target: EventTarget; currentTarget: Element }) =>
    (event.target as Element).closest('button, a, input, textarea, select, .k-press') ===
    event.currentTarget;
  const long = useLongPress(off ? undefined : onLongPress, own);
  return (
    // biome-ignore lint/a11y/useSemanticElements: it may hold buttons of its own
    <div
      className="k-press"
      role="button"
      tabIndex={off ? -1 : 0}
      aria-disabled={off || undefined}
      aria-pressed={pressed}
      aria-label={label}
      data-key={box['data-key']}
      style={boxStyle(box)}
      {...long}
      onClick={(event: MouseEvent<HTMLDivElement>) => {
        if (!off && own(event)) press(event);
      }}
      onKeyDown={(event) => {
        if (event.key !== 'Enter' && event.key !== ' ') return;
        if (off || event.repeat || event.target !== event.currentTarget) return;
        event.preventDefault();
        press(event);
      }}
    >
      {children}
    </div>
  );
}

export function Spinner({ size = 28, color }: { size?: number; color?: Color }) {
  return (
    <span
      className="k-spinner"
      role="progressbar"
      aria-label="লোড হচ্ছে"
      style={{
        width: size,
        height: size,
        borderWidth: Math.max(2, size / 10),
        color: color && wordColor(color),
      }}
    />
  );
}
