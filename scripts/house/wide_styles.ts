import { selectorsOf } from './class_names';
import type { Tree } from './imports';

/**
 * Styles that make each change of a page cost nearly as much as drawing all of it. Where `:has()` asks
 * for an attribute, for what is not so, or for anything at all, Chromium can't know that a new element is
 * none of that, and looks through the whole document. Where what is styled beyond such an element has
 * neither a class nor a tag, all that the document holds is styled anew.
 */
export function wideStyles(tree: Tree): string[] {
  return [...tree].flatMap(([file, text]) => {
    if (!file.endsWith('.css')) return [];
    const css = text.replace(/\/\*.*?\*\//gs, (comment) => comment.replace(/[^\n]/g, ' '));
    return [...css.matchAll(/[^{};]*:has\([^{};]*(?=\{)/g)].flatMap(({ 0: head, index }) => {
      if (!selectorsOf(head).some(isWide)) return [];
      const line = css.slice(0, index + head.search(/\S/)).split('\n').length;
      return `${file}:${line}: this :has() is worked out with every change on a page: name classes in it and beyond it, or set an attribute.`;
    });
  });
}

function isWide(selector: string): boolean {
  const asked: string[] = [];
  let rest = selector.trim();
  // From the inside out, so that brackets in brackets are read too.
  for (let before = ''; before !== rest; ) {
    before = rest;
    rest = rest.replace(/(:[a-z-]+)\(([^()]*)\)/g, (_, name: string, inside: string) => {
      if (name === ':has') asked.push(inside);
      return name === ':has' || inside.includes('§') ? '§' : name;
    });
  }
  const parts = rest.split(/\s*[\s>~+]\s*/);
  const beyond = parts.slice(parts.findIndex((part) => part.includes('§')) + 1);
  const isNamed = (part: string) => /^[.a-z]/i.test(part);
  return (
    asked.some(
      (one) =>
        /\[|:not/.test(one) ||
        !one
          .split(/[,\s>~+]+/)
          .filter(Boolean)
          .every(isNamed),
    ) ||
    (beyond.length > 0 && !isNamed(beyond.at(-1)!))
  );
}
