/*
 * Turns the subscription status into a green banner, an amber one or nothing, and keeps no state
 * of its own.
 */
import { Crown, Hourglass } from 'lucide-react';
import { Text } from '../kit/look/text';
import { Tinted } from '../kit/look/tinted';
import { shortDay } from '../util/dates';
import { asFlag, asMap, type JsonMap } from '../util/parse';

/** Premium is on, or somebody looks at the payment for it. Nothing for everybody else. */
export function PremiumBanner({ status }: { status: JsonMap }) {
  // Checked first, so a student with premium who has another request waiting still sees the green
  // banner.
  if (asFlag(status.is_premium)) {
    return (
      <Tinted tone="green" icon={<Crown size={20} />} headline="আপনি প্রিমিয়াম ✓">
        <Text size={14}>{`মেয়াদ: ${shortDay(status.premium_until) || '—'} পর্যন্ত`}</Text>
      </Tinted>
    );
  }
  // Only a waiting latest request earns the amber banner; one with any other status draws nothing.
  if (asMap(status.latest_request).status !== 'PENDING') return null;
  return (
    <Tinted tone="amber" icon={<Hourglass size={20} />} headline="অনুরোধ অপেক্ষমাণ">
      <Text size={14}>অ্যাডমিন যাচাই করছে — অনুমোদনের পর চালু হবে।</Text>
    </Tinted>
  );
}
