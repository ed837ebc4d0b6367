import { inline } from './inline';
import { TexFix } from './tex_fix';

/** A paragraph of question text as readable words, where no formula can be drawn. */
export const plainText = (text: string): string =>
  inline(text)
    .map((piece) => (piece.is === 'formula' ? TexFix.plain(piece.tex) : piece.text))
    .join('');
