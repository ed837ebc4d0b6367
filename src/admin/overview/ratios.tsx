import { ClipboardCheck, Percent, Tag } from 'lucide-react';
import { Figure, Figures } from '../../kit/look/figure';
import type { JsonMap } from '../../util/parse';
import { asCount } from '../shared/figures';
import { averageOrder, conversion } from './business';

/** How well the service sells, and how busy it is today. */
export const Ratios = ({ reply }: { reply: JsonMap }) => (
  <Figures>
    <Figure size="small" icon={Tag} label="গড় অর্ডার" value={averageOrder(reply)} color="deep-gold" />
    <Figure size="small" icon={Percent} label="রূপান্তর" value={conversion(reply)} color="teal" />
    <Figure
      size="small"
      icon={ClipboardCheck}
      label="আজকের খাতা"
      value={String(asCount(reply.attempts_today))}
      color="indigo"
    />
  </Figures>
);
