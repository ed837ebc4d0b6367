import { Button } from '../../../kit/look/button';
import { Box, ResponsiveCenter, Row } from '../../../kit/look/layout';
import { Text } from '../../../kit/look/text';
import type { PagedLoad } from '../../../kit/page/use_paged';
import { errorMessage } from '../../../util/failure';

interface Props {
  of: PagedLoad<unknown, unknown>;
  maxWidth: number;
}

/** Says that the questions below are not those that were asked for last, as long as that is so. */
export function OldRows({ of, maxWidth }: Props) {
  if (of.state.is !== 'loaded' || of.failed?.page !== 'first') return null;
  return (
    <Box background="orange-wash">
      <ResponsiveCenter maxWidth={maxWidth} padding={[4, 16]}>
        <Row gap={8}>
          <Text size={13.5} color="marked" grow>
            {`${errorMessage(of.failed.failure)}\nনিচে আগের তালিকা।`}
          </Text>
          <Button kind="text" small onPress={() => of.reload()}>
            আবার চেষ্টা
          </Button>
        </Row>
      </ResponsiveCenter>
    </Box>
  );
}
