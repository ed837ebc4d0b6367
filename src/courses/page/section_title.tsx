import { Text } from '../../kit/look/text';

/** A plain heading on a course's page. */
export const SectionTitle = ({ children }: { children: string }) => (
  <Text heading={2}>{children}</Text>
);
