import type { ReactNode } from 'react';
import { errorMessage } from '../../util/failure';
import { Button } from '../look/button';
import { Column, Row } from '../look/layout';
import { Text } from '../look/text';
import type { PagedLoad } from './use_paged';

/** Below the rows of `usePaged`: the way to the next ones, or why they did not come. */
export function PagedFoot(props: {
  of: Pick<PagedLoad<unknown, unknown>, 'value' | 'busy' | 'failed' | 'more' | 'all'>;
  /** The button's words, and those while it waits. */
  more?: string;
  waiting?: string;
  /** The words of a second button, for all that is left. */
  all?: string;
  /** In the button's place once all rows are there. */
  end?: ReactNode;
}) {
  const { of, more = 'আরও লোড করুন', waiting = 'লোড হচ্ছে…', all, end = '— শেষ —' } = props;
  if (!of.value?.hasMore) {
    return typeof end === 'string' ? (
      <Text align="center" color="muted">
        {end}
      </Text>
    ) : (
      end
    );
  }
  const failed = of.failed?.page === 'more' ? of.failed : null;
  return (
    <Column gap={8}>
      {failed && (
        <Text align="center" color="error">
          {errorMessage(failed.failure)}
        </Text>
      )}
      <Row gap={10}>
        <Button kind="outlined" busy={false} disabled={of.busy} onPress={() => of.more()}>
          {of.busy ? waiting : failed ? 'আবার চেষ্টা' : more}
        </Button>
        {all && (
          <Button kind="brand" disabled={of.busy} onPress={() => of.all()}>
            {all}
          </Button>
        )}
      </Row>
    </Column>
  );
}
