/*
 * Shows one correction post as a page: its title in the bar and again as the heading, then a row
 * of small tags, then the body as rich text in a card. It loads nothing itself; all that it shows
 * is read from the post it is given.
 */
import { Card, Column, ResponsiveCenter, Row } from '../kit/look/layout';
import { Heading } from '../kit/page/bar';
import { Page } from '../kit/page/page';
import { RichBody } from '../question_text/rich_text';
import { asText, type JsonMap } from '../util/parse';
import { DocumentTag } from './document_tag';

/** One correction in full. */
export function CorrectionScreen({ post }: { post: JsonMap }) {
  const title = asText(post.title);
  // Empty texts are dropped, so that no blank tag is drawn: where the exam title is '', only
  // course and date remain.
  const labels = [post.course_title, post.exam_title, post.date_label].map(asText).filter(Boolean);
  return (
    <Page title={title}>
      <ResponsiveCenter maxWidth={760} padding={16}>
        <Column gap={12}>
          <Heading>{title}</Heading>
          <Row gap={8} wrap>
            {labels.map((label, at) => (
              // biome-ignore lint/suspicious/noArrayIndexKey: a label stays in its place
              <DocumentTag key={at}>{label}</DocumentTag>
            ))}
          </Row>
          <Card>
            <RichBody text={asText(post.body)} size={15} height={1.65} />
          </Card>
        </Column>
      </ResponsiveCenter>
    </Page>
  );
}
