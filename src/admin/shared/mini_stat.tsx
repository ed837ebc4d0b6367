import { FitText } from '../../kit/look/fit_text';
import { Card } from '../../kit/look/layout';
import { Text } from '../../kit/look/text';

/** One of a few figures that share a row: the value above its name. */
export const MiniStat = ({ label, value }: { label: string; value: string }) => (
  <Card grow padding={[10, 12]} gap={2}>
    <Text weight={700} inline>
      <FitText size={20}>{value}</FitText>
    </Text>
    <Text note lines={2} height={1.35}>
      {label}
    </Text>
  </Card>
);
