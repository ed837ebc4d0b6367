import { Children, type ReactNode } from 'react';
import { Card, Divider } from '../../kit/look/layout';
import { EachPart } from '../../kit/page/crash_card';

/** A card of rows with lines between them. A row that crashes leaves the others standing. */
export const RowCard = ({ children }: { children: ReactNode }) => (
  <Card padding={[4, 16]}>
    <EachPart>
      {Children.toArray(children).flatMap((row, at) =>
        // biome-ignore lint/suspicious/noArrayIndexKey: the lines are all alike
        at > 0 ? [<Divider key={`line ${at}`} />, row] : [row],
      )}
    </EachPart>
  </Card>
);
