import { Image, ImagePlus } from 'lucide-react';
import { Button } from '../../../kit/look/button';
import { Icon } from '../../../kit/look/icon';
import { Box, Row } from '../../../kit/look/layout';
import { Text } from '../../../kit/look/text';

/** Which picture a promo has, or gets when it is saved. */
export function PictureBox(props: {
  /** The name of the file that was picked just now. */
  name: string | undefined;
  hasOld: boolean;
  disabled: boolean;
  onPick: () => void;
}) {
  const { name, hasOld } = props;
  return (
    <Row gap={10} padding={[8, 10]} border={name ? 'teal' : 'hairline'} radius={10}>
      <Icon of={name || hasOld ? Image : ImagePlus} size={20} color={name ? 'teal' : 'muted'} />
      <Box grow>
        <Text size={13.5} lines={2}>
          {name ?? (hasOld ? 'বর্তমান ছবি আছে (বদলাতে বাছুন)' : 'কোনো ছবি বাছা হয়নি')}
        </Text>
      </Box>
      <Button kind="outlined" small fit disabled={props.disabled} onPress={props.onPick}>
        বাছুন
      </Button>
    </Row>
  );
}
