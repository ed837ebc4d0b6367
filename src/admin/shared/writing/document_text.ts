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
      // The last one, so that a text that speaks of "&lt;" keeps it.
      .replaceAll('&amp;', '&')
      .trim()
  );
}

/** Plain text as a document: a paragraph for each line, and nothing in them but their words. */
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
