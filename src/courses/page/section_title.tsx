import { Text } from '../../kit/look/text';

/** A plain heading on a course's page. */
export const SectionTitle = ({ children }: { children: string }) => (
  <Text size={16} weight={800} heading={2}>
    {children}
  </Text>
);
