import type { Color } from '../kit/look/box';
import { asText } from '../util/parse';

interface Status {
  text: string;
  color: Color;
}

type Table = ReadonlyMap<string, readonly [text: string, color: Color]>;

/** One that this version does not know is shown as it came. */
const reader =
  (table: Table) =>
  (status: unknown): Status => {
    const [text, color] = table.get(asText(status)) ?? [asText(status), 'amber'];
    return { text, color };
  };

/** Where an ordered book is. */
export const orderStatus = reader(
  new Map([
    ['PENDING', ['অপেক্ষমাণ', 'amber']],
    ['CONFIRMED', ['নিশ্চিত', 'cyan']],
    ['SHIPPED', ['পাঠানো হয়েছে', 'blue']],
    ['DELIVERED', ['ডেলিভার্ড', 'green']],
    ['CANCELLED', ['বাতিল', 'red']],
  ]),
);

/** What became of a payment, whatever it was for: its words and colors are its own. */
export const paymentStatus = reader(
  new Map([
    ['PENDING', ['অপেক্ষমাণ', 'amber']],
    ['APPROVED', ['অনুমোদিত', 'green']],
    ['REJECTED', ['বাতিল', 'red']],
    ['CONFIRMED', ['নিশ্চিত', 'green']],
    ['SHIPPED', ['পাঠানো', 'blue']],
    ['DELIVERED', ['ডেলিভার্ড', 'green']],
    ['CANCELLED', ['বাতিল', 'red']],
  ]),
);
