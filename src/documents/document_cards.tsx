/*
 * Draws documents as cards with an icon, a title, one line about them and small tags for kind,
 * date and size. A tap hands the document to `openPdfDocument`, which decides by its kind and its
 * file where it opens.
 */
import { IconSquare } from '../kit/look/icon_square';
import { Row } from '../kit/look/layout';
import { LongList } from '../kit/page/long_list';
import { usePage } from '../kit/page/page_context';
import { asInt, asText, type RecordMap } from '../util/parse';
import { fileKind } from '../widgets/file_kind';
import { sizeLabel } from '../widgets/pdf/file_size';
import { DocumentTag } from './document_tag';
import { Entry } from './entry';
import { openPdfDocument } from './open_document';

/** Documents as the hub shows them, in the order given. */
export const DocumentCards = ({ documents }: { documents: readonly RecordMap[] }) => (
  <LongList>
    {documents.map((document) => (
      <DocumentCard key={document.id} document={document} />
    ))}
  </LongList>
);

function DocumentCard({ document }: { document: RecordMap }) {
  const page = usePage();
  const { name, icon, color } = fileKind(document);
  // The first of the two that isn't blank becomes the note: the preview is used only where the
  // description is empty or nothing but spaces.
  const about = [document.description, document.preview].map(asText);
  // Without a number the size is 0, and a size of 0 gets no tag.
  const size = asInt(document.size_kb) ?? 0;
  return (
    <Entry
      icon={<IconSquare icon={icon} color={color} />}
      title={asText(document.title)}
      titleLines={2}
      note={about.find((text) => text.trim())}
      onPress={() => openPdfDocument(page, document)}
    >
      <Row gap={6} wrap>
        <DocumentTag>{name}</DocumentTag>
        {document.date_label != null && <DocumentTag>{asText(document.date_label)}</DocumentTag>}
        {size > 0 && <DocumentTag>{sizeLabel(size)}</DocumentTag>}
      </Row>
    </Entry>
  );
}
