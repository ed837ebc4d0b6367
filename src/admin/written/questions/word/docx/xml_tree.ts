/** An XML element. `name` is as the document writes it, with its prefix. */
export interface XmlElement {
  name: string;
  /**
   * Keys keep their prefix. Where a name comes twice, the later value stays.
   */
  attributes: Record<string, string>;
  /** Elements and texts, in order. Comments and instructions are left out. */
  children: (XmlElement | string)[];
}

/**
 * The entities that XML itself defines. Any other name stays in the text as written.
 */
const NAMED = new Map<string, string>([
  ['lt', '<'],
  ['gt', '>'],
  ['amp', '&'],
  ['quot', '"'],
  ['apos', "'"],
]);
const ENTITY = /&(?:#x([0-9a-f]+)|#([0-9]+)|(\w+));/gi;
/**
 * The y flag makes this pattern and the next two match exactly at lastIndex, so a tag is read
 * piece by piece and nothing is skipped unseen.
 */
const TAG_NAME = /[^\s/>]+/y;
const ATTRIBUTE = /\s+([^\s=/>]+)\s*=\s*(?:"([^"<]*)"|'([^'<]*)')/y;
const TAG_END = /\s*(\/?)>/y;

function resolved(text: string): string {
  if (!text.includes('&')) return text;
  // One pass only: "&amp;lt;" becomes "&lt;" and is not resolved again.
  return text.replace(ENTITY, (whole, hex, decimal, name) => {
    if (name) return NAMED.get(name) ?? whole;
    const code = hex ? Number.parseInt(hex, 16) : Number(decimal);
    // String.fromCodePoint throws above 0x10ffff, so such a number becomes the replacement
    // character.
    return code <= 0x10ffff ? String.fromCodePoint(code) : '\uFFFD';
  });
}

/**
 * The document's outermost element. Names are taken as they are written: a document may use a prefix
 * that it declares nowhere, which the browser's own parser refuses. Throws when tags don't nest.
 */
export function xmlTree(source: string): XmlElement {
  const text = source.replace(/^\uFEFF/, '').replace(/\r\n?/g, '\n');
  // A nameless holder around the root. It stays at the bottom of the stack of open elements, so
  // the root is added like any other child.
  const top: XmlElement = { name: '', attributes: {}, children: [] };
  const open = [top];
  let at = 0;
  const fail = (): never => {
    throw new SyntaxError(`Not well-formed at ${at}`);
  };
  const past = (end: string, from: number): number => {
    const found = text.indexOf(end, from);
    return found < 0 ? fail() : found + end.length;
  };
  const take = (pattern: RegExp): RegExpExecArray => {
    // The patterns are shared by all calls and keep their lastIndex, so it is set anew each time.
    pattern.lastIndex = at;
    const match = pattern.exec(text) ?? fail();
    at = pattern.lastIndex;
    return match;
  };

  while (at < text.length) {
    const parent = open[open.length - 1] ?? fail();
    const tag = text.indexOf('<', at);
    const until = tag < 0 ? text.length : tag;
    if (until > at) {
      const between = text.slice(at, until);
      // Outside the root only white space may stand, and it is dropped.
      if (parent !== top) parent.children.push(resolved(between));
      else if (between.trim()) fail();
      at = until;
    } else if (text.startsWith('<!--', at)) at = past('-->', at + 4);
    else if (text.startsWith('<![CDATA[', at)) {
      const end = past(']]>', at);
      if (parent === top) fail();
      // The 9 skips the opening sign and the 3 the closing one. Entities in here are plain text,
      // so they are not resolved.
      parent.children.push(text.slice(at + 9, end - 3));
      at = end;
    } else if (text.startsWith('<?', at)) at = past('?>', at);
    else if (text.startsWith('<!', at)) at = past('>', at);
    else if (text.startsWith('</', at)) {
      at += 2;
      // A closing tag must name the innermost open element and may not end in "/>".
      if (take(TAG_NAME)[0] !== parent.name || parent === top || take(TAG_END)[1]) fail();
      open.pop();
    } else {
      at++;
      const element: XmlElement = { name: take(TAG_NAME)[0], attributes: {}, children: [] };
      for (;;) {
        // Not read with take, because finding no further attribute is the normal end of this loop,
        // not a failure.
        ATTRIBUTE.lastIndex = at;
        const attribute = ATTRIBUTE.exec(text);
        if (!attribute) break;
        const [, name = '', double, single] = attribute;
        element.attributes[name] = resolved(double ?? single ?? '');
        at = ATTRIBUTE.lastIndex;
      }
      if (parent === top && top.children.length > 0) fail();
      // Added before its content is read; the same object fills up while it is on the stack. A tag
      // that ends in "/>" is never put there.
      parent.children.push(element);
      if (!take(TAG_END)[1]) open.push(element);
    }
  }
  const [root] = top.children;
  // More than the holder on the stack means an element was never closed; no root means the source
  // was empty.
  return open.length === 1 && typeof root === 'object' ? root : fail();
}

export const elementsIn = (element: XmlElement): XmlElement[] =>
  element.children.filter((child) => typeof child === 'object');

/** All text inside, also that of inner elements. */
export const textIn = (element: XmlElement): string =>
  element.children.map((child) => (typeof child === 'string' ? child : textIn(child))).join('');

/**
 * Looks at direct children only. It passes undefined through, so that calls can be nested without
 * checks between them.
 */
export const firstIn = (element: XmlElement | undefined, name: string): XmlElement | undefined =>
  element && elementsIn(element).find((child) => child.name === name);
