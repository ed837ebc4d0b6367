import { Copy } from 'lucide-react';
import type { ReactNode } from 'react';
import { copyToClipboard } from '../../kit/layers/copy_text';
import { IconButton } from '../../kit/look/button';
import { Row } from '../../kit/look/layout';
import { usePage } from '../../kit/page/page_context';

/** Where the money goes, with a button that copies the number. What is not known can't be copied. */
export function PayeeCard(props: {
  number: string | null;
  /** What kind of number it is, for who has to copy it by hand. */
  label: string;
  children: ReactNode;
}) {
  const { number, label } = props;
  const page = usePage();
  return (
    <Row
      gap={12}
      padding={[10, 6, 10, 14]}
      minHeight={64}
      background="gold-wash"
      border="gold-line"
      radius={14}
    >
      {props.children}
      {number && (
        <IconButton
          icon={<Copy size={20} />}
          label="নম্বর কপি করুন"
          color="deep-gold"
          onPress={() => copyToClipboard(page, number, { label, okMessage: 'নম্বর কপি হয়েছে' })}
        />
      )}
    </Row>
  );
}
