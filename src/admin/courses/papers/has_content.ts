/** Whether students would see anything of a pasted document: words, or a picture. */
export function hasContent(html: string): boolean {
  // Behind the last end of a tag there are none, however many seem to begin.
  const tagged = html.lastIndexOf('>') + 1;
  const words = html.slice(0, tagged).replace(/<[^>]+>/g, ' ') + html.slice(tagged);
  return /<img/i.test(html) || words.replaceAll('&nbsp;', ' ').trim() !== '';
}
