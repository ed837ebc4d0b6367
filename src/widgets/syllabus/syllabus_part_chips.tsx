import { Column, Row } from '../../kit/look/layout';
import { Pill } from '../../kit/look/pill';
import { Text } from '../../kit/look/text';
import { asText, type JsonMap } from '../../util/parse';

/** The parts of a syllabus that an exam draws from; takes no room where there are none. */
export function SyllabusPartChips({ parts, heading }: { parts: JsonMap[]; heading: string }) {
  if (parts.length === 0) return null;
  return (
    <Column gap={8}>
      <Text size={13} weight={700} color="primary">
        {heading}
      </Text>
      <Row gap={6} wrap>
        {parts.map(({ title }, at) => (
          // biome-ignore lint/suspicious/noArrayIndexKey: a part is known by its place
          <Pill key={at} color="primary" size={12.5}>
            {asText(title)}
          </Pill>
        ))}
      </Row>
    </Column>
  );
}
