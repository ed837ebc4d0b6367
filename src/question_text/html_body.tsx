/*
 * Draws parsed HTML as React elements, beginning with a limited part that grows frame by frame.
 * `Blocks` and `Inline` call each other down the tree: the first stacks block elements and gathers
 * loose text into lines, the second draws what runs within a line and hands blocks back to
 * `Block`. Growth relies on object identity: `firstPart` returns finished elements unchanged, so
 * the memoized `Block` skips them and only the cut branch at the end is drawn again.
 */
import './html_body.css';
import { memo, type ReactNode, useEffect, useState } from 'react';
import { bn } from '../util/digits';
import { drawLater, FRAME } from './draw_later';
import { HtmlImage } from './html_image';
import { type HtmlElement, type HtmlNode, parseHtml } from './html_parser';
import { firstPart } from './html_part';
import { alignment, elementStyle, wholeNumber } from './html_style';
import { HtmlTable } from './html_table';

/** A document's HTML in the client's own look. Any text can be shown; no markup of it is used. */
export function HtmlBody({ html, fontSize }: { html: string; fontSize: number }) {
  return (
    <div className="html-body html-blocks" style={{ fontSize }}>
      <Growing nodes={parseHtml(html)} />
    </div>
  );
}

/** How many nodes are added in a frame. */
const STEP = 100;

/** A first screenful at once, and the rest bit by bit: a long document never holds up the page. */
function Growing({ nodes }: { nodes: HtmlNode[] }) {
  // Starts with 200 and goes on to 300, 400 and so forth. The count stays when other nodes arrive.
  const [most, setMost] = useState(2 * STEP);
  const part = firstPart(nodes, most);
  // `firstPart` returns the very same array once everything fits, so comparing the references is
  // enough and the effect stops.
  const more = part !== nodes;
  useEffect(() => {
    if (more) return drawLater(FRAME, () => setMost(most + STEP));
  }, [more, most]);
  return <Blocks nodes={part} />;
}

/**
 * Cells are missing here because `HtmlTable` draws them through `drawCell`; a stray td elsewhere
 * runs along as a span.
 */
const BLOCKS = new Set([
  ...['p', 'div', 'h1', 'h2', 'h3', 'h4', 'h5', 'h6', 'ul', 'ol', 'li', 'blockquote', 'pre'],
  ...['table', 'thead', 'tbody', 'tfoot', 'tr', 'caption', 'hr', 'figure', 'figcaption', 'img'],
]);

/** Blocks below each other; what stands between two of them makes a paragraph. */
function Blocks({ nodes }: { nodes: HtmlNode[] }) {
  const views: ReactNode[] = [];
  let line: HtmlNode[] = [];
  // Runs before each block and once at the end. White space between two blocks makes no paragraph:
  // "<p>a</p> <p>b</p>" gives two views, not three.
  const endLine = () => {
    if (!line.every(isBlank)) {
      views.push(
        <div key={views.length} className="html-text">
          <Inline nodes={line} />
        </div>,
      );
    }
    // A new array, not an emptied one: the `Inline` just created still holds the old one.
    line = [];
  };
  for (const node of nodes) {
    if (typeof node !== 'string' && BLOCKS.has(node.tag)) {
      endLine();
      views.push(<Block key={views.length} element={node} />);
    } else line.push(node);
  }
  // Without this, text behind the last block would be lost.
  endLine();
  return views;
}

/**
 * An element without children counts as blank, so a lone br between two blocks draws nothing. The
 * cases for hr and img matter inside inline elements, since `Blocks` takes out those at its own
 * level.
 */
function isBlank(node: HtmlNode): boolean {
  if (typeof node === 'string') return node.trim() === '';
  if (node.tag === 'img') return !node.attributes.get('src');
  return node.tag !== 'hr' && node.children.every(isBlank);
}

/** Drawn again only for another element: a long document grows below what is there. */
const Block = memo(({ element }: { element: HtmlElement }) => {
  const { tag, children } = element;
  switch (tag) {
    case 'hr':
      return <hr className="html-full" />;
    case 'img':
      return <Image element={element} />;
    case 'table':
      return <HtmlTable table={element} draw={drawCell} />;
    case 'ul':
    case 'ol':
      return <List element={element} />;
    case 'blockquote':
      return (
        <blockquote className="html-blocks">
          <Blocks nodes={children} />
        </blockquote>
      );
    case 'pre':
      // `Inline` hands strings on untouched, so spaces and line breaks stay; `Blocks` would drop
      // blank stretches between blocks.
      return (
        <pre className="html-full">
          <Inline nodes={children} />
        </pre>
      );
  }
  if (/^h\d$/.test(tag)) {
    const Heading = tag as 'h1';
    return (
      <Heading className="html-full" style={{ textAlign: alignment(element) }}>
        <Inline nodes={children} />
      </Heading>
    );
  }
  // A p becomes a div as well: the parser can leave blocks inside it, which a real p may not hold.
  return (
    <div className="html-blocks" data-align={alignment(element)} style={elementStyle(element)}>
      <Blocks nodes={children} />
    </div>
  );
});

const drawCell = (cell: HtmlElement) => <Blocks nodes={cell.children} />;

function Inline({ nodes }: { nodes: HtmlNode[] }) {
  return nodes.map((node, at) => {
    if (typeof node === 'string') return node;
    const key = String(at);
    if (node.tag === 'br') return <br key={key} />;
    if (BLOCKS.has(node.tag)) return <Block key={key} element={node} />;
    return (
      <span key={key} style={elementStyle(node)}>
        <Inline nodes={node.children} />
      </span>
    );
  });
}

function List({ element }: { element: HtmlElement }) {
  // Text between the items, mostly white space, is not drawn.
  const items = element.children.filter(
    (child): child is HtmlElement => typeof child !== 'string' && child.tag === 'li',
  );
  if (items.length === 0) return null;
  const Tag = element.tag as 'ol' | 'ul';
  // With start="5" the third item gets 5 + 2 = 7; a missing or unreadable start counts from 1.
  const first = wholeNumber(element.attributes.get('start')) ?? 1;
  return (
    <Tag className="html-full">
      {items.map((item, at) => (
        <li key={String(at)}>
          <span>{Tag === 'ol' ? `${bn(first + at)}.` : '•'}</span>
          <div className="html-blocks">
            <Blocks nodes={item.children} />
          </div>
        </li>
      ))}
    </Tag>
  );
}

function Image({ element: { attributes } }: { element: HtmlElement }) {
  const source = attributes.get('src');
  return source ? <HtmlImage source={source} label={attributes.get('alt') ?? ''} /> : null;
}
