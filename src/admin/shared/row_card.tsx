import { Children, type ReactNode } from 'react';
import { Card, Divider } from '../../kit/look/layout';
import { EachPart } from '../../kit/page/crash_card';

/** Rows of one card, with a line between them. One that fails takes none of the others along. */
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
