/*
 * Lets the student pick a payment picture and shows its name. The chosen File is kept by the
 * caller, and reading its contents is left until the form is sent.
 */
import { CircleCheck, Image } from 'lucide-react';
import { chooseFile } from '../../kit/fields/choose_file';
import { Button } from '../../kit/look/button';
import { Icon } from '../../kit/look/icon';
import { Row } from '../../kit/look/layout';
import { Text } from '../../kit/look/text';

/**
 * In bytes: 6 × 1024 × 1024 = 6,291,456.
 */
const LIMIT = { most: 6 * 1024 * 1024, tooLarge: 'ছবি বড় — সর্বোচ্চ ৬MB' };

/** A picture of the payment. One that can't be taken leaves the earlier choice as it is. */
export function ScreenshotField(props: {
  value: File | null;
  onChange: (file: File) => void;
  /**
   * Set while a request is being sent, so the choice can't change under it.
   */
  disabled: boolean;
}) {
  const { value } = props;
  const pick = async () => {
    const file = await chooseFile('image', LIMIT);
    // Without a file onChange is not called, so there is no way here to clear a picture, just to
    // replace it.
    if (file) props.onChange(file);
  };
  return (
    <Row
      gap={10}
      padding={[8, 8, 8, 14]}
      minHeight={60}
      radius={10}
      background={value ? 'teal-wash' : undefined}
      border={value ? 'teal' : 'hairline'}
    >
      <Icon of={value ? CircleCheck : Image} size={22} color={value ? 'teal' : 'muted'} />
      <Text size={14} height={1.45} lines={value ? 2 : undefined} grow>
        {value?.name ?? 'পেমেন্টের স্ক্রিনশট (ঐচ্ছিক, তবে দিলে দ্রুত হয়)'}
      </Text>
      <Button kind="outlined" small fit disabled={props.disabled} onPress={() => void pick()}>
        {value ? 'বদলান' : 'বাছুন'}
      </Button>
    </Row>
  );
}
