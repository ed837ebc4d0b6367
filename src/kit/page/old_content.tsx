import './old_content.css';
import { errorMessage } from '../../util/failure';
import { Button } from '../look/button';
import { ResponsiveCenter, Row } from '../look/layout';
import { Text } from '../look/text';
import type { Loading } from './load';

/** Above content that stands on though it was asked for anew: why nothing newer came. */
export const OldContent = ({ of }: { of: Pick<Loading<unknown>, 'failure' | 'reload'> }) => (
  <div className="k-old-content">
    <ResponsiveCenter maxWidth={760} padding={[4, 16]}>
      <Row gap={8}>
        <Text size={13.5} color="marked" grow>
          {`${errorMessage(of.failure)}\nনিচে আগের তথ্য।`}
        </Text>
        <Button kind="text" small fit onPress={() => of.reload()}>
          আবার চেষ্টা
        </Button>
      </Row>
    </ResponsiveCenter>
  </div>
);
