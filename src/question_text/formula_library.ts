import katex from 'katex';
import 'katex/dist/katex.min.css';

/** Longer ones would hold up the page, and so would commands that people define themselves. */
const LONGEST = 1000;
const definition = /\\(?:[egx]?def|let|futurelet|(?:re)?newcommand|providecommand)(?![A-Za-z])/;

/** Those drawn last, the newest at the end: lists let their cards go and draw them anew. */
const drawn = new Map<string, string | null>();
const KEPT = 2000;

/** The formula as HTML of the library's own making, or null when it cannot be drawn as written. */
export function drawFormula(tex: string): string | null {
  let html = drawn.get(tex);
  if (html === undefined) html = draw(tex);
  else drawn.delete(tex);
  drawn.set(tex, html);
  if (drawn.size > KEPT) drawn.delete(drawn.keys().next().value!);
  return html;
}

function draw(tex: string): string | null {
  if (tex.length > LONGEST || definition.test(tex)) return null;
  try {
    return katex.renderToString(`\\displaystyle ${tex}`, {
      output: 'html',
      maxSize: 10,
      // A lone "%" begins a comment: "50%" would lose its sign.
      strict: (code) => (code === 'commentAtEnd' ? 'error' : 'ignore'),
      // Links and pictures; a plain "no" would draw them as red text.
      trust: ({ command }) => {
        throw new Error(`${command} is refused`);
      },
    });
  } catch {
    return null;
  }
}
