import { Copy, Wallet } from 'lucide-react';
import { copyToClipboard } from '../../kit/layers/copy_text';
import { IconButton } from '../../kit/look/button';
import { Icon } from '../../kit/look/icon';
import { Column, Row } from '../../kit/look/layout';
import { Text } from '../../kit/look/text';
import { usePage } from '../../kit/page/page_context';
import { bn } from '../../util/digits';

/** Where the money goes, and how much. A number on its way has its room already; an empty one none. */
export function PayToCard({ number, amount }: { number: string | null; amount: number }) {
  const page = usePage();
  const copy = () =>
    copyToClipboard(page, number ?? '', { label: 'বিকাশ নম্বর', okMessage: 'নম্বর কপি হয়েছে' });
  return (
    <Row
      gap={12}
      padding={[10, 6, 10, 14]}
      minHeight={64}
      background="gold-wash"
      border="gold-line"
      radius={14}
    >
      <Icon of={Wallet} size={24} color="deep-gold" />
      <Column grow>
        <Text size={13.5} weight={600} color="deep-gold">
          বিকাশ — Send Money
        </Text>
        {number !== '' && (
          <Text mono size={20} selectable>
            {number ?? ' '}
          </Text>
        )}
        <Text size={14}>{`পাঠানোর পরিমাণ ৳ ${bn(amount)}`}</Text>
      </Column>
      {number && (
        <IconButton
          icon={<Copy size={20} />}
          label="নম্বর কপি করুন"
          color="deep-gold"
          onPress={copy}
        />
      )}
    </Row>
  );
}
