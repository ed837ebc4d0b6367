import { Value } from '../util/value';

type TextWidth = (text: string) => number;

/** Measures text in a font, on one line. Once more fonts have come, there is a new measure. */
export const textMeasure = new Value(newMeasure());

globalThis.document?.fonts.addEventListener('loadingdone', () => {
  textMeasure.now = newMeasure();
});

function newMeasure(): (font: string) => TextWidth {
  const byFont = new Map<string, TextWidth>();
  return (font) => {
    const textWidth = byFont.get(font) ?? measureIn(font);
    byFont.set(font, textWidth);
    return textWidth;
  };
}

function measureIn(font: string): TextWidth {
  const canvas = document.createElement('canvas').getContext('2d')!;
  canvas.font = font;
  const known = new Map<string, number>();
  return (text) => {
    // One digit is as wide as another: a column of numbers needs one look, not hundreds.
    const shape = text.replace(/[0-9]/g, '0').replace(/[\u09E6-\u09EF]/g, '\u09E6');
    let width = known.get(shape);
    if (width === undefined) {
      width = canvas.measureText(shape).width;
      if (known.size > 2000) known.clear();
      known.set(shape, width);
    }
    return width;
  };
}
