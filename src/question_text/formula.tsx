import { useEffect, useLayoutEffect, useRef, useState } from 'react';
import { drawLater } from './draw_later';
import { keepInLine } from './formula_fit';
import { awaitFormulas, loadedFormulas } from './formulas';
import { TexFix } from './tex_fix';
import './formula.css';

/** A formula in a line of text. While it cannot be drawn, and where it never can, its plain text. */
export function Formula({ tex, marks }: { tex: string; marks: string }) {
  const box = useRef<HTMLSpanElement>(null);
  const draw = useFormulas();
  const html = draw?.(tex) ?? null;
  useLayoutEffect(() => {
    if (html !== null) keepInLine(box.current!);
  }, [html]);
  const plain = TexFix.plain(tex);
  if (html === null) return plain + marks;
  const formula = (
    <span
      ref={box}
      className="formula"
      role="math"
      aria-label={plain}
      // biome-ignore lint/security/noDangerouslySetInnerHtml: The library's own output, in which all text is escaped.
      dangerouslySetInnerHTML={{ __html: html }}
    />
  );
  if (!marks) return formula;
  return (
    <span className="formula-marked">
      {formula}
      {marks}
    </span>
  );
}

/** How formulas are drawn; null until it has been loaded and there is time for this one. */
function useFormulas() {
  const [draw, setDraw] = useState(loadedFormulas);
  useEffect(() => {
    if (draw) return;
    let leave = () => {};
    let left = false;
    void awaitFormulas().then((loaded) => {
      if (!left) leave = drawLater(100, () => setDraw(() => loaded));
    });
    return () => {
      left = true;
      leave();
    };
  }, [draw]);
  return draw;
}
