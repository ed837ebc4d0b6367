import './sheet_scaffold.css';
import { X } from 'lucide-react';
import { type ReactNode, useContext } from 'react';
import { IconButton } from '../../kit/look/button';
import { Text } from '../../kit/look/text';
import type { PageRoute } from '../../kit/page/navigator';
import { LayerContext, titleId } from '../../kit/page/page_context';

/** Opens what stands in a `SheetScaffold` over the page; resolves when it has closed. */
export const openToolSheet = (page: PageRoute, sheet: ReactNode): Promise<unknown> =>
  page.sheet(() => sheet, { maxHeight: 0.96 });

/** The frame of a sheet that shows one side of a course: its head stays while the rest scrolls. */
export function SheetScaffold(props: { title: string; subtitle?: string; children: ReactNode }) {
  const layer = useContext(LayerContext);
  const subtitle = props.subtitle?.trim();
  return (
    <div className="tool-sheet">
      <div className="tool-sheet-head">
        <div id={layer ? titleId(layer) : undefined}>
          <Text heading={2}>{props.title}</Text>
          {subtitle && (
            <Text note lines={2}>
              {subtitle}
            </Text>
          )}
        </div>
        <IconButton icon={<X size={22} />} label="বন্ধ করুন" onPress={() => layer?.close()} />
      </div>
      <div className="tool-sheet-body">{props.children}</div>
    </div>
  );
}
