/**
 * Splits a text into a flat run of blocks, line by line. Paragraph lines are collected until a
 * blank line, a heading, a list item or the end of the text closes them, while a list joins the
 * result with its first item and is filled in place. Only `text` matters for paragraphs and
 * headings, only `items` and `ordered` for lists.
 */
export interface Block {
  kind: 'para' | 'heading' | 'list';
  text: string;
  items: string[];
  /** Numbered. */
  ordered: boolean;
}

/** Cuts a text into paragraphs, headings and lists. */
export function blocks(text: string): Block[] {
  const found: Block[] = [];
  let para: string[] = [];
  let list: Block | null = null;
  const flushPara = () => {
    if (para.length > 0) found.push(block('para', para.join('\n')));
    para = [];
  };
  const addItem = (item: string, ordered: boolean) => {
    flushPara();
    // Also true when no list is open, since undefined equals neither boolean.
    if (list?.ordered !== ordered) {
      list = { ...block('list'), ordered };
      found.push(list);
    }
    list.items.push(item);
  };
  for (const untrimmed of text.split(/\r\n?|\n/)) {
    const line = untrimmed.trim();
    const after = (start: RegExp) => {
      const match = start.exec(line);
      return match && line.slice(match[0].length);
    };
    const heading = after(/^#{1,4}\s+/);
    const bullet = after(/^[-*•]\s+/);
    const numbered = after(/^(?:[0-9]+|[০-৯]+)[.)]\s+/);
    if (bullet !== null) addItem(bullet, false);
    else if (numbered !== null) addItem(numbered, true);
    else {
      // Any line that isn't an item ends the list, even a blank one.
      list = null;
      if (heading !== null) {
        flushPara();
        found.push(block('heading', heading));
      } else if (line) para.push(line);
      else flushPara();
    }
  }
  // The last paragraph has no later line to close it.
  flushPara();
  return found;
}

const block = (kind: Block['kind'], text = ''): Block => ({
  kind,
  text,
  items: [],
  ordered: false,
});
