import { type ComponentProps, useEffect, useState } from 'react';
import { Box, Column, Row } from '../kit/look/layout';
import { Text } from '../kit/look/text';
import { type BodyLine, bodyLines, inParts } from './body_lines';
import { drawLater, FRAME } from './draw_later';
import { Formula } from './formula';
import { inline, type Piece } from './inline';
import './rich_text.css';

type Look = Omit<ComponentProps<typeof Text>, 'children' | 'inline'>;

/** One paragraph of question text: a stem or an option. What is not given comes from around it. */
export function RichLine({ text, ...look }: { text: string } & Look) {
  return <Line {...look} pieces={inline(look.lines ? withoutBreaks(text) : text)} />;
}

/** Whether a text may hold formulas. */
RichLine.hasMath = (text: string): boolean => text.includes('$');

const withoutBreaks = (text: string): string =>
  text.replace(/\s+/g, (space) => (space.includes('\n') ? ' ' : space)).trim();

interface BodyLook {
  size: number;
  /** Line height as a multiple of the size. */
  height: number;
  color?: Look['color'];
}

/**
 * Question text in blocks: an explanation or a longer note. A long one is drawn bit by bit, a
 * frame's worth at a time.
 */
export function RichBody({ text, size, height, color = 'ink' }: { text: string } & BodyLook) {
  // The frame of the tap that opens a long text has enough to do.
  const [shown, setShown] = useState(text.length > FRAME ? 0 : 1);
  const parts = shown > 0 ? inParts(bodyLines(text), FRAME) : [];
  const more = shown === 0 || shown < parts.length;
  useEffect(() => {
    if (more) return drawLater(FRAME, () => setShown(shown + 1));
  }, [more, shown]);
  const look = { size, height, color };
  return (
    <Column>
      {parts.slice(0, shown).map((lines, at) => (
        // biome-ignore lint/suspicious/noArrayIndexKey: A part is nothing but its place in the text.
        <Part key={at} lines={lines} look={look} later={at > 0} />
      ))}
    </Column>
  );
}

/** Later parts are skipped while they are off screen, at about the height that they will have. */
function Part({ lines, look, later }: { lines: BodyLine[]; look: BodyLook; later: boolean }) {
  const height = lines.length * look.size * look.height;
  return (
    <div
      className={later ? 'rich-later' : undefined}
      style={{ containIntrinsicHeight: `auto ${height}px` }}
    >
      {lines.map(({ above, marker, heading, pieces }, at) => (
        // biome-ignore lint/suspicious/noArrayIndexKey: A line is nothing but its place in the text.
        <Row key={at} align="start" margin={[above, 0, 0, 0]}>
          {marker && (
            <Box minWidth={22}>
              <Text {...look} weight={600}>
                {marker}
              </Text>
            </Box>
          )}
          <Line {...look} grow weight={heading ? 700 : undefined} pieces={pieces} />
        </Row>
      ))}
    </div>
  );
}

function Line({ pieces, ...look }: { pieces: Piece[] } & Look) {
  return (
    <Text {...look}>
      {pieces.some((piece) => piece.is === 'formula') && <span className="formula-strut" />}
      {pieces.map((piece, at) => (
        // biome-ignore lint/suspicious/noArrayIndexKey: A piece is nothing but its place in the text.
        <Words key={at} piece={piece} />
      ))}
    </Text>
  );
}

function Words({ piece }: { piece: Piece }) {
  if (piece.is === 'formula') return <Formula tex={piece.tex} marks={piece.marks} />;
  if (piece.is === 'code') return <code className="rich-code">{piece.text}</code>;
  if (!piece.bold && !piece.italic) return piece.text;
  const style = {
    fontWeight: piece.bold ? 700 : undefined,
    fontStyle: piece.italic ? 'italic' : undefined,
  };
  return <span style={style}>{piece.text}</span>;
}
