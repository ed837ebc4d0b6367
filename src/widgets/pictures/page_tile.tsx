import './page_tile.css';
import { CircleX, ImageOff } from 'lucide-react';
import { type ReactNode, useState } from 'react';
import { usePress } from '../../kit/look/button';

/** A small picture of a page of paper, which opens it, with its number in the corner. */
export function PageTile(props: {
  /** The picture's address; something else stands in `children`. */
  src?: string;
  children?: ReactNode;
  label: string;
  /** Something is wrong with it. */
  flagged?: boolean;
  /** As high as its picture, instead of a part of it. */
  whole?: boolean;
  onPress: () => unknown;
  /** With it the tile has a button that removes the page. */
  onRemove?: () => unknown;
  removeLabel?: string;
}) {
  const { src, label, onRemove, removeLabel = 'মুছুন' } = props;
  const [, open] = usePress(props.onPress);
  const [, remove] = usePress(onRemove);
  return (
    <div
      className="page-tile"
      data-flagged={props.flagged || undefined}
      data-whole={props.whole || undefined}
    >
      <button type="button" aria-label={label} onClick={open}>
        {src === undefined ? props.children : <Picture key={src} src={src} />}
        <span>{label}</span>
      </button>
      {onRemove && (
        <button
          type="button"
          className="page-tile-remove"
          aria-label={`${label}: ${removeLabel}`}
          title={removeLabel}
          onClick={remove}
        >
          <CircleX size={24} />
        </button>
      )}
    </div>
  );
}

function Picture({ src }: { src: string }) {
  const [failed, setFailed] = useState(false);
  if (failed) return <ImageOff size={28} />;
  return <img src={src} alt="" decoding="async" onError={() => setFailed(true)} />;
}
