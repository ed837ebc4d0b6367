import { X } from 'lucide-react';
import { useContext } from 'react';
import { IconButton } from '../look/button';
import { Row } from '../look/layout';
import { Text } from '../look/text';
import { LayerContext } from '../page/page_context';

/** A sheet's title with a way to close it: for sheets that a stray tap must not take away. */
export function SheetHead({ title }: { title: string }) {
  const layer = useContext(LayerContext);
  return (
    <Row gap={8} padding={[8, 6, 0, 16]}>
      <Text heading={2} grow>
        {title}
      </Text>
      <IconButton icon={<X size={22} />} label="বন্ধ করুন" onPress={() => layer?.dismiss('back')} />
    </Row>
  );
}
