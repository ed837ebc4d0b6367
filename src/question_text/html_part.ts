import type { HtmlElement, HtmlNode } from './html_parser';

/**
 * The beginning of a document, up to `most` nodes; long texts count for more. Lists and elements that are in
 * it whole stay the same objects.
 */
export function firstPart(nodes: HtmlNode[], most: number): HtmlNode[] {
  let left = most;

  const cut = (nodes: HtmlNode[]): HtmlNode[] => {
    const kept: HtmlNode[] = [];
    for (const node of nodes) {
      if (left <= 0) break;
      left -= 1;
      if (typeof node === 'string') left -= node.length / 12;
      kept.push(typeof node === 'string' ? node : cutElement(node));
    }
    return kept.length === nodes.length && kept.at(-1) === nodes.at(-1) ? nodes : kept;
  };

  const cutElement = (whole: HtmlElement): HtmlElement => {
    const children = cut(whole.children);
    return children === whole.children ? whole : { ...whole, children, whole };
  };

  return cut(nodes);
}
