import { Button } from '../../kit/look/button';
import { Row } from '../../kit/look/layout';
import { Text } from '../../kit/look/text';
import type { Load } from '../../kit/page/load';
import { errorMessage } from '../../util/failure';

/** Shown in place of one part of a page that could not be loaded: the reason, and another try. */
export const PartFailure = ({ of }: { of: Pick<Load<unknown>, 'state' | 'reload'> }) =>
  of.state.is === 'failed' && (
    <Row gap={10} wrap>
      <Text color="error">{errorMessage(of.state.failure)}</Text>
      <Button kind="outlined" small fit onPress={of.reload}>
        আবার চেষ্টা
      </Button>
    </Row>
  );
