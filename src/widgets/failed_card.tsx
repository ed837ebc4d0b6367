import { Button } from '../kit/look/button';
import { Card } from '../kit/look/layout';
import { Text } from '../kit/look/text';
import { errorMessage } from '../util/failure';

/** Why something of a page could not be had, among the cards that are there. */
export const FailedCard = (props: { failure: unknown; onRetry: () => Promise<void> }) => (
  <Card gap={14} align="center" padding={24}>
    <Text align="center" color="muted">
      {errorMessage(props.failure)}
    </Text>
    <Button kind="outlined" fit onPress={props.onRetry}>
      আবার চেষ্টা
    </Button>
  </Card>
);
