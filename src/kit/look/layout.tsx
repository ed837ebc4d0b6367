import './layout.css';
import type { CSSProperties } from 'react';
import { type BoxProps, boxStyle, type Edges, edges, groundColor } from './box';

interface StackProps extends BoxProps {
  /** Between the children; where they wrap, also between the lines first and in a line second. */
  gap?: number | readonly [number, number];
  align?: 'start' | 'center' | 'end' | 'stretch' | 'baseline';
  justify?: 'start' | 'center' | 'end' | 'between';
  wrap?: boolean;
}

const placing = {
  between: 'space-between',
  start: 'flex-start',
  end: 'flex-end',
  center: 'center',
};

function stack(direction: 'row' | 'column', props: StackProps): CSSProperties {
  const { gap, align, justify, wrap } = props;
  return {
    display: 'flex',
    flexDirection: direction,
    gap: gap && edges(gap),
    alignItems: align ?? (direction === 'row' ? 'center' : 'stretch'),
    justifyContent: justify && placing[justify],
    flexWrap: wrap ? 'wrap' : undefined,
    ...boxStyle(props),
  };
}

/** Children beside each other, centred on the line unless told otherwise. */
export function Row(props: StackProps) {
  return (
    <div data-key={props['data-key']} style={stack('row', props)}>
      {props.children}
    </div>
  );
}

/** Children below each other, as wide as the column unless told otherwise. */
export function Column(props: StackProps) {
  return (
    <div data-key={props['data-key']} style={stack('column', props)}>
      {props.children}
    </div>
  );
}

export function Box(props: BoxProps) {
  return (
    <div data-key={props['data-key']} style={boxStyle(props)}>
      {props.children}
    </div>
  );
}

/** A surface with a fine outline, for one thing among others. */
export function Card({ padding = 16, ...props }: StackProps) {
  return <Column background="surface" border="hairline" radius={14} padding={padding} {...props} />;
}

export function Divider({ margin }: { margin?: Edges }) {
  return (
    <hr
      style={{
        width: '100%',
        border: 0,
        borderTop: `1px solid ${groundColor('hairline')}`,
        margin: edges(margin ?? 0),
      }}
    />
  );
}

/**
 * A page's column: at most `maxWidth` wide, at the top centre of the room it gets. Beside a sidebar
 * the columns of all pages begin at one edge.
 */
export function ResponsiveCenter({
  maxWidth,
  padding = 0,
  grow,
  children,
}: {
  maxWidth: number;
  padding?: Edges;
  /** As high as the page at least, for what shares out the height. */
  grow?: boolean;
  children: React.ReactNode;
}) {
  const start = typeof padding === 'number' ? padding : (padding[3] ?? padding[1]);
  const style = { maxWidth, padding: edges(padding), '--start': `${start}px` } as CSSProperties;
  return (
    <div className="k-centre" data-grow={grow || undefined} style={style}>
      {children}
    </div>
  );
}
