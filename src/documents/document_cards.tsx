import { IconSquare } from '../kit/look/icon_square';
import { Row } from '../kit/look/layout';
import { LongList } from '../kit/page/long_list';
import { usePage } from '../kit/page/page_context';
import { asInt, asText, type RecordMap } from '../util/parse';
import { sizeLabel } from '../widgets/pdf/file_size';
import { documentKind } from './document_kind';
import { Entry } from './entry';
import { Meta } from './meta';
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
  const { name, icon, color } = documentKind(document);
  const about = [document.description, document.preview].map(asText);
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
        <Meta>{name}</Meta>
        {document.date_label != null && <Meta>{asText(document.date_label)}</Meta>}
        {size > 0 && <Meta>{sizeLabel(size)}</Meta>}
      </Row>
    </Entry>
  );
}
