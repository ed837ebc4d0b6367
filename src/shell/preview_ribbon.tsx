/*
 * Draws a bar which states that the student view is on and that nothing can be sent from it, with
 * a button to leave that view.
 */
import { Eye } from 'lucide-react';
import { PreviewMode } from '../api/preview_mode';
import { Button } from '../kit/look/button';
import { Icon } from '../kit/look/icon';
import { Row } from '../kit/look/layout';
import { Text } from '../kit/look/text';

/** While an administrator looks at the client as a student does, every page says so. */
export function PreviewRibbon() {
  return (
    <Row background="nav" padding={[8, 12]} gap={10} atFoot>
      <Icon of={Eye} size={20} color="gold" />
      <Text size={12} color="white" grow>
        শিক্ষার্থীর দৃশ্য চালু — যিনি কিছু কেনেননি, আপনি এখন ঠিক তা-ই দেখছেন। এই অবস্থায় কিছু পাঠানো বা জমা দেওয়া যাবে
        না।
      </Text>
      <Button
        kind="gold"
        fit
        small
        onPress={() => {
          // Setting the value is all the button does: KelvanoApp reads the same one and leaves the
          // ribbon out when it is false.
          PreviewMode.asGuest.now = false;
        }}
      >
        প্রিভিউ বন্ধ
      </Button>
    </Row>
  );
}
