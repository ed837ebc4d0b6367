import { type Ref, useImperativeHandle, useLayoutEffect, useRef, useState } from 'react';
import { asText, type JsonMap } from '../../util/parse';
import type { InkStroke } from '../model/ink_stroke';
import type { InkText } from '../model/ink_text';
import { pageAspect, textsFromJson } from '../model/page_ink';
import { InkPainter } from './ink_painter';
import { type Live, LiveInk } from './live_ink';
import { PagePhoto } from './page_photo';
import type { Size } from './pen_outline';
import { groundOf } from './stroke_paths';
import { TextInkPainter } from './text_ink_painter';
import './annotated_page_image.css';

interface Props {
  page: JsonMap;
  /** In the order in which they were drawn. A change comes as another list. */
  strokes: readonly InkStroke[];
  /** The page's own, unless they are given. */
  texts?: readonly InkText[];
  live?: Live;
  /** How much the view around the picture enlarges it: only for the least width of its lines. */
  zoom?: number;
  /** The photo in grey, with strong contrast. */
  enhance?: boolean;
  /** The picture's own box, as it is laid out and transformed. */
  ref?: Ref<HTMLDivElement>;
}

/** One photographed page with its ink. As wide as its place, and as high as the photo asks. */
export function AnnotatedPageImage({
  page,
  strokes,
  texts: given,
  live,
  zoom = 1,
  enhance = false,
  ref,
}: Props) {
  const box = useRef<HTMLDivElement>(null);
  const [size, setSize] = useState<Size | null>(null);
  useImperativeHandle(ref, () => box.current!, []);
  useLayoutEffect(() => {
    // Its size before any enlargement by the view around it.
    const measure = () => {
      const { clientWidth: width, clientHeight: height } = box.current!;
      if (width === 0 || height === 0) return;
      setSize((now) => (now?.width === width && now.height === height ? now : { width, height }));
    };
    measure();
    const observer = new ResizeObserver(measure);
    observer.observe(box.current!);
    return () => observer.disconnect();
  }, []);
  const texts = given ?? textsFromJson(page.annotations);
  const ground = size && groundOf(size, zoom);
  return (
    <div ref={box} className="page-picture" style={{ aspectRatio: pageAspect(page) }}>
      <PagePhoto url={asText(page.url)} enhance={enhance} />
      {ground && <InkPainter key={asText(page.id)} strokes={strokes} ground={ground} />}
      {ground && live && <LiveInk live={live} ground={ground} />}
      {size && texts.length > 0 && <TextInkPainter texts={texts} size={size} />}
    </div>
  );
}
