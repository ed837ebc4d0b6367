/*
 * Puts one page on the screen with the tools around it, and owns the marker that they all share.
 * The marker is made from the first props; later ones are handed to it after each render, while
 * the children subscribe to its values themselves. `canDraw` decides what stands around the page:
 * the tool rail and the save status, or the reading tools. In the status line, a picture that is
 * gone takes precedence over any other message.
 */
import './page_marker.css';
import { ChevronLeft, ChevronRight } from 'lucide-react';
import { useLayoutEffect, useRef, useState } from 'react';
import { useValue } from '../../kit/look/use_value';
import { usePage } from '../../kit/page/page_context';
import { followKeys } from '../hand/keys';
import { Marker, type MarkerHost } from '../hand/marker';
import { HintCard } from './hint_card';
import { dialogsOn } from './marker_dialogs';
import { PageArea } from './page_area';
import { ReadingTools } from './reading_tools';
import { SaveStatus } from './save_status';
import { SideArrow } from './side_arrow';
import { ToolRail } from './tool_rail';
import { ZoomPill } from './zoom_pill';

interface Props extends MarkerHost {
  multiPage: boolean;
  hasPrev: boolean;
  hasNext: boolean;
  label?: string | null;
  /** Beside it stands a field for the total, which the marks written on the page add up to. */
  hasTotal?: boolean;
}

/**
 * One photographed page of an answer script, to be read or to be marked with ink. It stays the same
 * while its host shows another page in it.
 */
export function PageMarker(props: Props) {
  const page = usePage();
  // The function given to `useState` makes the marker that is kept for as long as the component is
  // mounted. One made at each render would begin again without the state of the last. Its dialogs
  // stay bound to the page of the first render.
  const [marker] = useState(() => new Marker(props, dialogsOn(page)));
  const root = useRef<HTMLElement>(null);
  const message = useValue(marker.message);
  const isGone = useValue(marker.saver.status) === 'gone';

  // Without a dependency list this runs after every render, so the marker doesn't go on with the
  // props of an earlier one. It stands before `start` because layout effects run in the order they
  // are written: the marker has the current props by the time it starts.
  useLayoutEffect(() => marker.take(props));
  useLayoutEffect(() => marker.start(), [marker]);
  useLayoutEffect(() => followKeys(marker, root.current!), [marker]);

  return (
    // biome-ignore lint/a11y/noNoninteractiveTabindex: keys move the page and choose tools
    <section ref={root} className="marker" tabIndex={0} aria-label={props.label ?? 'পাতা'}>
      {props.canDraw && <ToolRail marker={marker} hasTotal={props.hasTotal ?? false} />}
      <div className="marker-desk">
        <PageArea marker={marker} canDraw={props.canDraw} />
        {props.label && (
          <span className="marker-pill marker-label" data-key="page-label">
            {props.label}
          </span>
        )}
        <div className="marker-corner">
          {props.canDraw ? <SaveStatus marker={marker} /> : <ReadingTools marker={marker} />}
        </div>
        <ZoomPill marker={marker} />
        {props.multiPage && (
          <>
            <SideArrow
              side="before"
              icon={ChevronLeft}
              label="আগের পাতায় যান"
              enabled={props.hasPrev}
              onPress={() => marker.turnPage(-1)}
              data-key="page-prev-side"
            />
            <SideArrow
              side="after"
              icon={ChevronRight}
              label="পরের পাতায় যান"
              enabled={props.hasNext}
              onPress={() => marker.turnPage(1)}
              data-key="page-next-side"
            />
          </>
        )}
        <div className="marker-message" role="status">
          {(isGone || message) && (
            <span className="marker-pill">
              {isGone ? 'এই ছবিটি আর নেই — শিক্ষার্থী খাতার ছবি বদলেছেন।' : message}
            </span>
          )}
        </div>
        <HintCard marker={marker} below={Boolean(props.label)} />
      </div>
    </section>
  );
}
