import './carousel.css';
import {
  type PointerEvent,
  type ReactElement,
  useEffect,
  useEffectEvent,
  useLayoutEffect,
  useRef,
  useState,
} from 'react';
import { KeptRoom } from './kept_room';

/** How long a slide stands, in milliseconds. */
const TURN = 5000;

interface CarouselProps {
  /** Each with its key. */
  slides: readonly ReactElement[];
  /** Nothing turns while nobody looks. */
  inSight: boolean;
}

/** Slides that take turns, and follow a finger. */
export function Carousel({ slides, inSight }: CarouselProps) {
  const box = useRef<HTMLDivElement>(null);
  const strip = useRef<HTMLDivElement>(null);
  const [at, setAt] = useState(0);
  const [held, setHeld] = useState(false);
  const count = slides.length;
  const turning = inSight && !held && count > 1;

  const show = (index: number) => {
    const slide = strip.current?.children[index];
    if (slide instanceof HTMLElement) strip.current?.scrollTo({ left: slide.offsetLeft });
  };
  const turnTo = useEffectEvent((index: number) => {
    const still = matchMedia('(prefers-reduced-motion: reduce)').matches;
    if (!still && !strip.current?.querySelector(':focus-visible')) show(index);
  });
  useEffect(() => {
    if (!turning) return;
    const timer = setInterval(() => turnTo((at + 1) % count), TURN);
    return () => clearInterval(timer);
  }, [turning, at, count]);

  const ring = ({ currentTarget }: { currentTarget: HTMLElement }) => drawRing(currentTarget);
  // The slide that had the focus may have gone, which nothing else tells.
  useLayoutEffect(() => drawRing(box.current!));

  const underMouse = (is: boolean) => (event: PointerEvent) => {
    if (event.pointerType === 'mouse') setHeld(is);
  };
  return (
    // biome-ignore lint/a11y/noStaticElementInteractions: it hears only where the focus is
    <div
      ref={box}
      className="carousel"
      onFocus={ring}
      onBlur={ring}
      // Whoever came by a press and goes on with the keys sees from then on where they are.
      onKeyDown={ring}
      onPointerEnter={underMouse(true)}
      onPointerLeave={underMouse(false)}
      onTouchStart={() => setHeld(true)}
      onTouchEnd={() => setHeld(false)}
      onTouchCancel={() => setHeld(false)}
    >
      <div
        ref={strip}
        onScroll={({ currentTarget: { scrollLeft, clientWidth } }) =>
          setAt(Math.round(scrollLeft / clientWidth))
        }
      >
        {slides}
      </div>
      {count > 1 && (
        <ol aria-hidden>
          {slides.map(({ key }, index) => (
            <li key={key}>
              <button
                type="button"
                tabIndex={-1}
                data-on={index === at || undefined}
                onClick={() => show(index)}
              />
            </li>
          ))}
        </ol>
      )}
    </div>
  );
}

/** Draws the focus ring around the whole carousel while somebody uses it by keyboard. */
const drawRing = (box: HTMLElement): void => {
  box.toggleAttribute('data-focus', box.querySelector(':focus-visible') !== null);
};

/** The carousel's place while it isn't known what it shows. */
export const Room = () => (
  <div className="carousel">
    <KeptRoom height="100%" />
  </div>
);
