import { Fold } from '../../kit/look/fold';
import { Card, Column, Row } from '../../kit/look/layout';
import { Text } from '../../kit/look/text';
import { HtmlBody } from '../../question_text/html_body';
import { bn } from '../../util/digits';
import { asText, type JsonMap } from '../../util/parse';

/** The parts of a syllabus, numbered, each to be opened. */
export const SyllabusParts = ({ parts, open }: { parts: JsonMap[]; open?: boolean }) => (
  <Column gap={10}>
    {parts.map((part, at) => (
      // biome-ignore lint/suspicious/noArrayIndexKey: a part is known by its place
      <Card key={at} padding={[4, 14]}>
        <Part part={part} title={`${bn(at + 1)}. ${asText(part.title)}`} open={open} />
      </Card>
    ))}
  </Column>
);

/** Its details were pasted from a document, or typed, or left out. */
function Part({ part, title, open }: { part: JsonMap; title: string; open?: boolean }) {
  const html = asText(part.details_html).trim();
  const text = asText(part.details).trim();
  if (!html && !text) {
    return (
      <Row minHeight={48}>
        <Text weight={600}>{title}</Text>
      </Row>
    );
  }
  return (
    <Fold title={title} open={open}>
      {html ? <HtmlBody html={html} fontSize={14.5} /> : <Text height={1.65}>{text}</Text>}
    </Fold>
  );
}
