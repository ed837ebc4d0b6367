/** A stored document as plain text to edit: a line for each paragraph, table row and list item. */
export function textOfDocument(html: string): string {
  // Behind the last end of a tag there are none, however many seem to begin.
  const tagged = html.lastIndexOf('>') + 1;
  const words = html
    .slice(0, tagged)
    .replace(/<\/(tr|p|div|h[1-6]|li)\s*>/gi, '\n')
    .replace(/<\/t[dh]\s*>/gi, ' | ')
    .replace(/<br\s*\/?>/gi, '\n')
    .replace(/<[^>]+>/g, '');
  return (
    (words + html.slice(tagged))
      .replaceAll('&nbsp;', ' ')
      .replaceAll('&lt;', '<')
      .replaceAll('&gt;', '>')
      // Replaced last, so that a typed "&lt;" isn't turned into "<".
      .replaceAll('&amp;', '&')
      .trim()
  );
}

/** Plain text as a document: a paragraph for each line, without any formatting. */
export function documentOfText(text: string): string {
  const all = text.trim();
  if (!all) return '';
  return all
    .split('\n')
    .map((line) => (line.trim() ? `<p>${escaped(line.trim())}</p>` : '<br />'))
    .join('');
}

const escaped = (words: string): string =>
  words.replaceAll('&', '&amp;').replaceAll('<', '&lt;').replaceAll('>', '&gt;');

/** Whether a document has more than plain lines: a table, a picture, a list or bold words. */
export const isMoreThanLines = (html: string): boolean =>
  /<(?!(?:p|br|div|span)\b)[a-z]/i.test(html);

/**
 * The document that a clipboard brings, where it has a table or a picture; null where its plain text
 * will do. It is kept as it came, without what the clipboard adds: students would read that as text.
 */
export function copiedDocument(copied: string): string | null {
  if (!/<(?:table|img)\b/i.test(copied)) return null;
  const body = withoutNotes(bodyOf(copied));
  // Behind the last end of a tag there are none, however many seem to begin.
  const tagged = body.lastIndexOf('>') + 1;
  // Some editors wrap the whole text in a `<b>` that is styled as not bold.
  const plain = body
    .slice(0, tagged)
    .replace(/<b(\s[^>]*>)/gi, (tag, rest: string) =>
      /font-weight:\s*normal/i.test(rest) ? `<span${rest}` : tag,
    );
  return (plain + body.slice(tagged)).trim();
}

/** The content of the `<body>`; the whole text where it has none. */
function bodyOf(html: string): string {
  const begin = /<body\b/i.exec(html);
  const start = begin ? html.indexOf('>', begin.index) + 1 : 0;
  const end = [...html.matchAll(/<\/body\s*>/gi)].at(-1)?.index ?? 0;
  return start > 0 && end >= start ? html.slice(start, end) : html;
}

/** Comments and styles, which are no part of the text: how each begins, and the pattern of its end. */
const NOTES = new Map([
  ['<!--', /-->/g],
  ['<style', /<\/style\s*>/gi],
  ['<![', />/g],
]);

/**
 * Removes comments and styles. The end of a kind that never ends is looked for only once, as that would take
 * long in a text with many of them.
 */
function withoutNotes(html: string): string {
  const endless = new Set<string>();
  const begins = /<!--|<style\b|<!\[/gi;
  let kept = '';
  let from = 0;
  for (let begin = begins.exec(html); begin; begin = begins.exec(html)) {
    const kind = begin[0].toLowerCase();
    const end = NOTES.get(kind)!;
    end.lastIndex = begins.lastIndex;
    if (endless.has(kind) || !end.test(html)) {
      endless.add(kind);
      continue;
    }
    kept += html.slice(from, begin.index);
    from = end.lastIndex;
    begins.lastIndex = from;
  }
  return kept + html.slice(from);
}

/** Inserts a copied document at the cursor; into a document with tables or pictures at its end. */
export function withCopied(
  { html, text }: { html: string; text: string },
  copied: string,
  [start, end]: readonly [start: number, end: number],
): string {
  if (end - start === text.length) return copied;
  if (isMoreThanLines(html)) return html + copied;
  return documentOfText(text.slice(0, start)) + copied + documentOfText(text.slice(end));
}
