/*
 * Draws a page's text labels as SVG, in a viewBox of the page's own pixel size. The layout gives
 * each label its lines and box; the label turns its relative place into pixels and, for a mark,
 * passes the box on to the ring. The font is asked for once on mount, and a change of its
 * readiness gives the group a new key, so that the labels are mounted and measured afresh.
 */
import { useEffect } from 'react';
import { useValue } from '../../kit/look/use_value';
import type { InkText } from '../model/ink_text';
import { ensureHandFont, HAND_FONT, handFontReady } from './hand_font';
import { layoutInkText } from './label_layout';
import type { Size } from './pen_outline';

/** Marks with a ring around them, and notes. */
export function TextInkPainter({ texts, size }: { texts: readonly InkText[]; size: Size }) {
  const isReady = useValue(handFontReady);
  useEffect(() => void ensureHandFont(), []);
  return (
    <svg
      className="page-ink"
      data-key="ink-texts"
      viewBox={`0 0 ${size.width} ${size.height}`}
      aria-hidden
    >
      {/* Laid out anew when the handwriting comes. */}
      <g key={String(isReady)}>
        {texts.map((text, at) => (
          // biome-ignore lint/suspicious/noArrayIndexKey: a label has no state of its own.
          <Label key={at} text={text} size={size} />
        ))}
      </g>
    </svg>
  );
}

function Label({ text, size }: { text: InkText; size: Size }) {
  const { lines, fontSize, weight, baseline, width, height } = layoutInkText(text, size.width);
  // The place is kept as fractions of the page, so a label stays on its spot at whatever size the
  // page is shown.
  const [x, y] = [text.at.x * size.width, text.at.y * size.height];
  // `y` is the middle of the whole block, while SVG places text by its baseline. With y 300,
  // height 40 and baseline 30 the first line sits at 310.
  const top = y - height / 2 + baseline;
  return (
    <g fill={text.color}>
      <text
        style={{ font: `${weight} ${fontSize}px ${HAND_FONT}` }}
        textAnchor={text.isMark ? 'middle' : 'start'}
      >
        {lines.map((line, at) => (
          // biome-ignore lint/suspicious/noArrayIndexKey: a line is its place.
          <tspan key={at} x={x} y={top + (at * height) / lines.length}>
            {line}
          </tspan>
        ))}
      </text>
      {text.isMark && (
        <Ring
          x={x}
          y={y}
          width={width}
          height={height}
          letters={text.height * size.width}
          color={text.color}
        />
      )}
    </g>
  );
}

/** Drawn as by hand: its end doesn't quite meet its beginning. */
const RING = { from: -1.95, to: 4 };

interface RingProps extends Size {
  x: number;
  y: number;
  /**
   * Letter height in pixels. It is a share of the page's width, not of its height, and scales the
   * ring's margin and stroke.
   */
  letters: number;
  color: string;
}

function Ring({ x, y, width, height, letters, color }: RingProps) {
  // Half the box plus a margin that grows with the letters: a box 30 wide with letters of 20 gives
  // (30 + 19) / 2 = 24.5.
  const rx = (width + 0.95 * letters) / 2;
  const ry = (height + 0.3 * letters) / 2;
  // Angles are in radians and run clockwise, as y grows downwards. From -1.95 to 4 is 5.95 of a
  // full 6.28, which leaves the gap at the upper left; the arc's two flags must both be 1 to go
  // the long way round.
  const at = (angle: number) => `${x + rx * Math.cos(angle)} ${y + ry * Math.sin(angle)}`;
  return (
    <path
      className="page-ink-ring"
      stroke={color}
      strokeWidth={Math.max(1, 0.075 * letters)}
      d={`M${at(RING.from)}A${rx} ${ry} 0 1 1 ${at(RING.to)}`}
    />
  );
}
