import { Fold } from '../kit/fold';
import { Card, Column } from '../kit/layout';
import { Text } from '../kit/text';
import { HtmlBody } from '../question_text/html_body';
import { bn } from '../util/digits';
import { asText, type JsonMap } from '../util/parse';

/** The parts of a syllabus, numbered, each to be opened. */
export const SyllabusParts = ({ parts, open }: { parts: JsonMap[]; open?: boolean }) => (
  <Column gap={10}>
    {parts.map((part, at) => (
      // biome-ignore lint/suspicious/noArrayIndexKey: a part is known by its place
      <Card key={at} padding={[4, 14]}>
        <Fold title={`${bn(at + 1)}. ${asText(part.title)}`} open={open}>
          <Details part={part} />
        </Fold>
      </Card>
    ))}
  </Column>
);

/** Pasted from a document, or typed. */
function Details({ part }: { part: JsonMap }) {
  const html = asText(part.details_html);
  if (html.trim()) return <HtmlBody html={html} fontSize={14.5} />;
  return <Text height={1.65}>{asText(part.details)}</Text>;
}
