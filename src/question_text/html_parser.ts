export interface HtmlElement {
  /** In lower case. */
  tag: string;
  /** Names in lower case, in the order they were written. */
  attributes: ReadonlyMap<string, string>;
  children: HtmlNode[];
  /** Of an element that is drawn in part so far: all of it. */
  whole?: HtmlElement;
}

export type HtmlNode = string | HtmlElement;

const TAG = /<(\/?)([A-Za-z][A-Za-z0-9]*)/g;
const ATTRIBUTE = /([A-Za-z_:][-\w:.]*)(?:\s*=\s*("[^"]*"|'[^']*'|[^\s"'>]+))?/g;
const REFERENCE = /&(?:#(\d+)|#[xX]([\da-fA-F]+)|([A-Za-z][A-Za-z\d]*));/g;

const VOID = new Set(['br', 'hr', 'img', 'meta', 'link', 'input']);

/** A start tag ends what people leave open before it: the next item ends the one above. */
const CLOSES = new Map([
  ['li', ['li']],
  ['p', ['p']],
  ['tr', ['tr', 'td', 'th']],
  ['td', ['td', 'th']],
  ['th', ['td', 'th']],
  ['tbody', ['td', 'th', 'tr', 'thead']],
  ['thead', ['td', 'th', 'tr']],
]);

/** Elements never nest deeper: drawing them would exhaust the browser. */
const DEEPEST = 100;

const NAMED = new Map(
  Object.entries({
    amp: '&',
    lt: '<',
    gt: '>',
    quot: '"',
    apos: "'",
    nbsp: ' ',
    ndash: '–',
    mdash: '—',
    hellip: '…',
    rsquo: '’',
    lsquo: '‘',
    ldquo: '“',
    rdquo: '”',
    bull: '•',
    middot: '·',
    times: '×',
    divide: '÷',
    deg: '°',
    plusmn: '±',
    ne: '≠',
    le: '≤',
    ge: '≥',
    alpha: 'α',
    beta: 'β',
    sigma: 'σ',
    mu: 'μ',
    chi: 'χ',
  }),
);

/** Reads HTML as people write and paste it. Any text gives a tree; nothing is an error. */
export function parseHtml(html: string): HtmlNode[] {
  const top: HtmlNode[] = [];
  const open: HtmlElement[] = [];
  let at = 0;

  const add = (node: HtmlNode) => (open.at(-1)?.children ?? top).push(node);
  const addText = (end: number) => {
    if (end > at) add(decode(html.slice(at, end)));
  };

  for (const match of html.matchAll(TAG)) {
    // Behind the last tag's end: this one stands in a quoted value.
    if (match.index < at) continue;
    const inner = match.index + match[0].length;
    const end = tagEnd(html, inner);
    if (end < 0) continue;
    addText(match.index);
    at = end + 1;

    const tag = match[2]!.toLowerCase();
    if (match[1]) {
      const opened = open.findLastIndex((element) => element.tag === tag);
      if (opened >= 0) open.length = opened;
      continue;
    }
    const closes = CLOSES.get(tag);
    while (closes?.includes(open.at(-1)?.tag ?? '')) open.pop();
    const rest = html.slice(inner, end);
    const empty = VOID.has(tag) || rest.trimEnd().endsWith('/');
    if (!empty && open.length === DEEPEST) open.pop();
    const element = { tag, attributes: attributesOf(rest), children: [] };
    add(element);
    if (!empty) open.push(element);
  }
  addText(html.length);
  return top;
}

/** Where the tag ends whose attributes begin at `at`, or -1. Double quotes may hold "<" and ">". */
function tagEnd(html: string, at: number): number {
  for (let next = at; next < html.length; next++) {
    const character = html[next];
    if (character === '>') return next;
    if (character === '<') return -1;
    if (character === '"') {
      next = html.indexOf('"', next + 1);
      if (next < 0) return -1;
    }
  }
  return -1;
}

function attributesOf(text: string): Map<string, string> {
  const attributes = new Map<string, string>();
  for (const [, name = '', value] of text.matchAll(ATTRIBUTE)) {
    if (value === undefined) continue;
    const bare = /^["']/.test(value) ? value.slice(1, -1) : value;
    attributes.set(name.toLowerCase(), decode(bare));
  }
  return attributes;
}

/** The text with its character references replaced, in one pass. Unknown ones stay as written. */
function decode(text: string): string {
  if (!text.includes('&')) return text;
  return text.replace(REFERENCE, (written, decimal: string, hex: string, name: string) => {
    if (name) return NAMED.get(name.toLowerCase()) ?? written;
    const code = decimal ? Number(decimal) : Number.parseInt(hex, 16);
    return code <= 0x10ffff ? String.fromCodePoint(code) : written;
  });
}
