/** Whether students would see anything of a pasted document: words, or a picture. */
export function hasContent(html: string): boolean {
  // After the last ">" no tag can end. Looking for one there would take very long in a text full of "<".
  const tagged = html.lastIndexOf('>') + 1;
  const words = html.slice(0, tagged).replace(/<[^>]+>/g, ' ') + html.slice(tagged);
  return /<img/i.test(html) || words.replaceAll('&nbsp;', ' ').trim() !== '';
}
