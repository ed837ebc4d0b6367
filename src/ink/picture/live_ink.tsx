import { useEffect, useRef } from 'react';
import type { Value } from '../../util/value';
import type { InkStroke } from '../model/ink_stroke';
import { type Ground, paintStroke } from './stroke_paths';

/** The stroke under way, in a new object at each of its points. */
export type Live = Value<{ readonly stroke: InkStroke } | null>;

/**
 * The stroke that is being drawn, on a canvas of its own: each new point reaches the screen without
 * React, and without a look at the finished ink.
 */
export function LiveInk({ live, ground }: { live: Live; ground: Ground }) {
  const frame = useRef<SVGSVGElement>(null);
  const canvas = useRef<HTMLCanvasElement>(null);
  useEffect(() => {
    const [box, sheet] = [frame.current!, canvas.current!];
    const context = sheet.getContext('2d')!;
    let drawn: InkStroke | null = null;
    const paint = () => {
      const stroke = live.now?.stroke ?? null;
      if (stroke !== drawn) {
        drawn = stroke;
        sheet.style.visibility = stroke ? 'visible' : 'hidden';
        sheet.dataset.ink = stroke?.highlight ? 'marker' : 'pen';
        // Where the page lies can't change under a stroke.
        if (stroke) layOver(sheet, context, box, ground);
      }
      if (!stroke) return;
      context.save();
      context.resetTransform();
      context.clearRect(0, 0, sheet.width, sheet.height);
      context.restore();
      paintStroke(context, stroke, ground);
    };
    paint();
    return live.watch(paint);
  }, [live, ground]);
  return (
    <>
      <svg
        ref={frame}
        className="page-ink"
        viewBox={`0 0 ${ground.width} ${ground.height}`}
        aria-hidden
      />
      <canvas ref={canvas} className="page-ink-live" />
    </>
  );
}

/**
 * Lays the canvas over the part of the picture that is in the window, pixel for pixel: sharp however
 * much the page is enlarged, and never larger than the screen.
 */
function layOver(
  sheet: HTMLCanvasElement,
  context: CanvasRenderingContext2D,
  box: SVGSVGElement,
  { width, height }: Ground,
): void {
  const toScreen = box.getScreenCTM();
  if (!toScreen) return;
  const toPicture = toScreen.inverse();
  const corners = [
    new DOMPoint(0, 0).matrixTransform(toPicture),
    new DOMPoint(window.innerWidth, window.innerHeight).matrixTransform(toPicture),
  ];
  const [xs, ys] = [corners.map(({ x }) => x), corners.map(({ y }) => y)];
  const left = Math.max(0, Math.min(...xs));
  const top = Math.max(0, Math.min(...ys));
  const right = Math.min(width, Math.max(...xs));
  const bottom = Math.min(height, Math.max(...ys));
  const scale = Math.hypot(toScreen.a, toScreen.b) * window.devicePixelRatio;
  sheet.width = Math.max(1, Math.round((right - left) * scale));
  sheet.height = Math.max(1, Math.round((bottom - top) * scale));
  Object.assign(sheet.style, {
    left: `${left}px`,
    top: `${top}px`,
    width: `${sheet.width / scale}px`,
    height: `${sheet.height / scale}px`,
  });
  context.setTransform(scale, 0, 0, scale, -left * scale, -top * scale);
}
