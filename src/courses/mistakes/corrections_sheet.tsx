/*
 * Lists correction notices in a sheet, one box for each, in the order in which they are handed in.
 * Nothing is loaded or sorted here; the caller supplies the records, and an empty list leaves just
 * the titled sheet.
 */
import { Megaphone } from 'lucide-react';
import { Icon } from '../../kit/look/icon';
import { Column, Row } from '../../kit/look/layout';
import { Text } from '../../kit/look/text';
import { RichBody } from '../../question_text/rich_text';
import { asText, type JsonMap } from '../../util/parse';
import { SheetScaffold } from '../sheets/sheet_scaffold';

/** Notices that put a question or an answer of the course's exams right. */
export const CorrectionsSheet = ({ corrections }: { corrections: JsonMap[] }) => (
  <SheetScaffold title="সংশোধনী পোস্ট">
    {corrections.map((post, at) => (
      // biome-ignore lint/suspicious/noArrayIndexKey: a post is known by its place
      <Post key={at} post={post} />
    ))}
  </SheetScaffold>
);

/**
 * Title and date are plain text, while the body goes through the rich text renderer.
 */
function Post({ post }: { post: JsonMap }) {
  // Empty for a post that names no exam, and then its line is left out.
  const examTitle = asText(post.exam_title);
  return (
    <Column gap={6} padding={14} radius={14} background="gold-wash" border="gold-line">
      <Row gap={10} align="start">
        <Icon of={Megaphone} size={20} color="deep-gold" />
        <Text grow heading={3}>
          {asText(post.title)}
        </Text>
        <Text note whole>
          {asText(post.date_label)}
        </Text>
      </Row>
      {examTitle && <Text note>{examTitle}</Text>}
      <RichBody text={asText(post.body)} size={13.5} height={1.65} />
    </Column>
  );
}
