import '../look/fonts.css';
import '../look/theme.css';
import './stage.css';
import type { ReactNode } from 'react';
import { LayersView } from '../layers/layers_view';
import { MessengerView } from '../layers/messenger_view';
import { useValue } from '../look/use_value';
import { layered, rootNavigator } from './navigator';
import { NavigatorView } from './navigator_view';

/**
 * The whole window: the pages, what stands over them, and the messages above it all. `foot` is a
 * bar below everything; it keeps clear of the system's bar in the pages' place.
 */
export function Stage({ foot }: { foot?: ReactNode }) {
  const underLayer = useValue(layered);
  return (
    <div className="k-window">
      <div className="k-stage" data-footed={Boolean(foot) || undefined}>
        <div className="k-pages" inert={underLayer}>
          <NavigatorView navigator={rootNavigator} />
        </div>
        <LayersView />
        <MessengerView />
      </div>
      {foot}
    </div>
  );
}
