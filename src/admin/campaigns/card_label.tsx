import { Column } from '../../kit/look/layout';
import { Text } from '../../kit/look/text';

/** What a card of a campaign is about, and what one should know of it. */
export const CardLabel = ({ title, hint }: { title: string; hint?: string }) => (
  <Column gap={3}>
    <Text heading={3} level={2} weight={800}>
      {title}
    </Text>
    {hint && (
      <Text note height={1.5}>
        {hint}
      </Text>
    )}
  </Column>
);
