import { Spinner } from '../../kit/look/button';
import { Column } from '../../kit/look/layout';
import { Text } from '../../kit/look/text';

/** Until there is something to show, or why there is nothing. */
export const LoadingView = ({ error }: { error: string | null }) => (
  <Column align="center" justify="center" padding={24} minHeight={240} grow>
    {error === null ? (
      <Spinner color="primary" />
    ) : (
      <Text align="center" color="muted">
        {error}
      </Text>
    )}
  </Column>
);
