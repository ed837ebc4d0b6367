import { Spinner } from '../../kit/look/button';
import { Column } from '../../kit/look/layout';
import { Text } from '../../kit/look/text';

/** Stands where a script is still being loaded, or says why it could not be. */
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
