/*
 * Draws the corrections category of the library: a card for each post, then the documents the
 * category holds besides. The posts keep the order in which they came, as nothing here sorts them.
 * A tap hands the same post on to a page of its own, so nothing more is fetched.
 */
import { SquarePen } from 'lucide-react';
import { IconSquare } from '../kit/look/icon_square';
import { Row } from '../kit/look/layout';
import { Text } from '../kit/look/text';
import { Cards } from '../kit/page/crash_card';
import { usePage } from '../kit/page/page_context';
import { asList, asMap, asText, type JsonMap, type RecordMap } from '../util/parse';
import { CorrectionScreen } from './correction_screen';
import { DocumentCards } from './document_cards';
import { DocumentTag } from './document_tag';
import { EmptyCategory } from './empty_category';
import { Entry } from './entry';

interface Props {
  category: JsonMap;
  documents: RecordMap[];
}

/** What was put right in courses and exams, the newest first, as the backend sends it. */
export function Corrections({ category, documents }: Props) {
  const posts = asList(category.corrections).map(asMap);
  // Either list alone is enough to draw the cards: with no posts but two documents, the note and
  // those two are shown.
  if (posts.length + documents.length === 0) {
    // The key only picks the icon. As a text is given, the category's label is never read and can
    // be left out.
    return <EmptyCategory category={{ key: 'correction' }} text="এখনো কোনো সংশোধনী দেওয়া হয়নি" />;
  }
  return (
    <Cards gap={10}>
      <Text note>যে কোর্স বা পরীক্ষায় সংশোধনী দেওয়া হয়েছে সব এখানে — সর্বশেষটা উপরে।</Text>
      {posts.map((post, at) => (
        // biome-ignore lint/suspicious/noArrayIndexKey: a post is known by its place
        <CorrectionCard key={at} post={post} />
      ))}
      {documents.length > 0 && <DocumentCards documents={documents} />}
    </Cards>
  );
}

function CorrectionCard({ post }: { post: JsonMap }) {
  const page = usePage();
  // An empty title is dropped before the join, so no dot is left hanging. Where both are empty the
  // note is '' and `Entry` draws no line for it.
  const about = [post.course_title, post.exam_title].map(asText).filter(Boolean);
  return (
    <Entry
      icon={<IconSquare icon={SquarePen} color="brand" />}
      title={asText(post.title)}
      titleLines={2}
      note={about.join(' • ')}
      onPress={() => void page.push(<CorrectionScreen post={post} />)}
    >
      {post.date_label != null && (
        <Row>
          <DocumentTag>{asText(post.date_label)}</DocumentTag>
        </Row>
      )}
    </Entry>
  );
}
