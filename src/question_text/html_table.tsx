/*
 * Draws a parsed HTML table to fit the place it stands in. The outer component measures its own
 * div, and the width and font found there decide how the columns share the room; the cells are
 * drawn by the caller's `draw`. Until the first measurement only the empty div is there. When just
 * a part of a table has arrived, the widths still come from `whole`, so the columns don't depend
 * on how many rows are drawn so far.
 */
import './html_table.css';
import { ChevronsLeft } from 'lucide-react';
import { memo, type ReactNode, type RefObject, useLayoutEffect, useRef, useState } from 'react';
import { useValue } from '../kit/look/use_value';
import { columnsOf, fitColumns } from './html_columns';
import { type Grid, gridOf, plainText } from './html_grid';
import type { HtmlElement } from './html_parser';
import { textMeasure } from './html_text_width';

type DrawCell = (cell: HtmlElement) => ReactNode;

/** A table as wide as its place: its columns shrink to it, and where they can't, it scrolls. */
export function HtmlTable({ table, draw }: { table: HtmlElement; draw: DrawCell }) {
  const box = useRef<HTMLDivElement>(null);
  const room = useRoom(box);
  return (
    <div ref={box} className="html-table html-full">
      {room && <Fitted table={table.whole ?? table} part={table} room={room} draw={draw} />}
    </div>
  );
}

interface Room {
  width: number;
  /** What the cells' text is measured in. */
  font: string;
}

function useRoom(box: RefObject<HTMLDivElement | null>): Room | null {
  const [width, setWidth] = useState(0);
  const [font, setFont] = useState('');
  // A layout effect runs before the browser paints, so the empty box of the first render is not
  // seen. The observer then repeats the look on each change of size, until unmounting disconnects
  // it.
  useLayoutEffect(() => {
    const element = box.current;
    if (!element) return;
    const look = () => {
      const { fontStyle, fontWeight, fontSize, fontFamily } = getComputedStyle(element);
      setWidth(element.clientWidth);
      // The order is that of a canvas font: style, weight, size, family. The size is the box's own
      // less half a pixel, so 16px is measured as 15.5px.
      setFont(`${fontStyle} ${fontWeight} ${Number.parseFloat(fontSize) - 0.5}px ${fontFamily}`);
    };
    look();
    const observer = new ResizeObserver(look);
    observer.observe(element);
    return () => observer.disconnect();
  }, [box]);
  // An empty font means that nothing was measured yet. The width can't tell this, since a measured
  // box may be 0 wide.
  return font ? { width, font } : null;
}

interface FittedProps {
  table: HtmlElement;
  /** As much of the table as is drawn. */
  part: HtmlElement;
  room: Room;
  draw: DrawCell;
}

function Fitted({ table, part, room, draw }: FittedProps) {
  const textWidth = useValue(textMeasure)(room.font);
  const grid = gridOf(table);
  const columns = columnsOf(grid, textWidth);
  if (columns.length === 0) return null;
  // The widths are shares of `total`, not final pixels: shares of 100 and 300 become columns of
  // 25% and 75%. Only a table that scrolls is `total` pixels wide.
  const { widths, total, scrolls } = fitColumns(columns, room.width);
  return (
    <>
      <div className="html-scroll">
        <table
          data-narrow={room.width < 420 || undefined}
          style={{ width: scrolls ? total : '100%' }}
        >
          <colgroup>
            {widths.map((share, at) => (
              <col key={String(at)} style={{ width: `${(100 * share) / total}%` }} />
            ))}
          </colgroup>
          <tbody>
            <Rows grid={grid} part={part} places={columns.length} draw={draw} />
          </tbody>
        </table>
      </div>
      {scrolls && (
        <div className="html-hint">
          <ChevronsLeft size={13} />
          <span>পাশে স্ক্রল করে পুরো টেবিল দেখুন</span>
        </div>
      )}
    </>
  );
}

interface RowsProps {
  grid: Grid;
  part: HtmlElement;
  places: number;
  draw: DrawCell;
}

function Rows({ grid, part, places, draw }: RowsProps) {
  let rows = grid;
  if (part.whole) {
    // With three rows in the part, rows 0 and 1 come from the whole table's grid and row 2 from
    // the part's own.
    const soFar = gridOf(part);
    // The last row that is there may still lack something.
    rows = soFar.map((row, at) => (at < soFar.length - 1 ? grid[at]! : row));
  }
  return rows.map((row, at) => (
    <Row key={String(at)} row={row} places={places} header={isHeader(row, at === 0)} draw={draw} />
  ));
}

interface RowProps {
  row: Grid[number];
  places: number;
  header: boolean;
  draw: DrawCell;
}

const Row = memo(({ row, places, header, draw }: RowProps) => (
  <tr data-header={header || undefined}>
    {Array.from({ length: places }, (_, at) => {
      // A row may be shorter than the table or have holes. These places get an empty `td`, so that
      // later cells stay in their columns.
      const cell = row[at];
      const Tag = cell?.tag === 'th' ? 'th' : 'td';
      return <Tag key={String(at)}>{cell && draw(cell)}</Tag>;
    })}
  </tr>
));

/**
 * One `th` makes any row a header. Without one, only the first row can be, if each of its texts is
 * under 40 characters: 39 passes, 40 doesn't. Missing cells count as short.
 */
function isHeader(row: Grid[number], first: boolean): boolean {
  return (
    row.some((cell) => cell?.tag === 'th') ||
    (first && row.every((cell) => !cell || plainText(cell).trim().length < 40))
  );
}
