/*
 * Draws one document record as a tappable card with a download button, a kind badge and a row of
 * figures. The raw record goes to each part, which reads its own fields through the parse helpers
 * and so copes with absent ones. Permission to download is worked out once and handed down, so the
 * button and the download figure appear or vanish together. Opening and downloading both end in
 * the owner's callback.
 */
import { BookOpen, Download, Eye, Lock, type LucideIcon } from 'lucide-react';
import { IconButton } from '../kit/look/button';
import { IconSquare } from '../kit/look/icon_square';
import { Box, Column, Row } from '../kit/look/layout';
import { Pill } from '../kit/look/pill';
import { Text } from '../kit/look/text';
import { usePage } from '../kit/page/page_context';
import { bn } from '../util/digits';
import { asFlag, asInt, asText, type RecordMap } from '../util/parse';
import { fileKind } from '../widgets/file_kind';
import { sizeLabel } from '../widgets/pdf/file_size';
import { Entry } from './entry';
import { canDownloadDoc, downloadDocument, openPdfDocument } from './open_document';

interface Props {
  document: RecordMap;
  /** The person is back from reading it, or has it downloaded: the counts are old. */
  onDone: () => unknown;
}

/** One document of a folder, with how much it is read. */
export function PdfRow({ document, onDone }: Props) {
  const page = usePage();
  const canDownload = canDownloadDoc(document);
  // The callback waits until the opening promise resolves; if that rejects, it isn't called.
  const open = async () => {
    await openPdfDocument(page, document);
    onDone();
  };
  // Goes on to the callback as soon as the call returns, and hands the callback's result to the
  // button.
  const download = () => {
    downloadDocument(document);
    return onDone();
  };
  return (
    <Entry
      icon={<KindBadge document={document} />}
      title={asText(document.title)}
      titleLines={2}
      note={asText(document.description).trim()}
      end={
        canDownload && (
          // Its reach goes to the card's edge: a small phone needs the room for the figures.
          <Box margin={[0, -10, 0, -8]}>
            <IconButton icon={<Download size={22} />} label="ডাউনলোড" onPress={download} />
          </Box>
        )
      }
      onPress={open}
    >
      <Figures document={document} canDownload={canDownload} />
    </Entry>
  );
}

function Figures({ document, canDownload }: { document: RecordMap; canDownload: boolean }) {
  // A missing count becomes 0. Views and downloads then still show a zero, while pages and size
  // are left out by their `> 0` tests.
  const number = (key: string) => asInt(document[key]) ?? 0;
  // With 12 views, no right to download, a file present and no pages, this gives the eye pill with
  // 12 and then the lock pill. Without a file the lock goes too.
  return (
    <Row gap={5} wrap>
      <Stat icon={Eye}>{`${bn(number('views'))} বার পড়া`}</Stat>
      {canDownload ? (
        <Stat icon={Download}>{`${bn(number('downloads'))} ডাউনলোড`}</Stat>
      ) : (
        asFlag(document.has_file) && <Stat icon={Lock}>শুধু পড়া যাবে</Stat>
      )}
      {document.ago_label != null && <Stat>{asText(document.ago_label)}</Stat>}
      {number('pages') > 0 && <Stat icon={BookOpen}>{`${bn(number('pages'))} পাতা`}</Stat>}
      {number('size_kb') > 0 && <Stat>{sizeLabel(number('size_kb'))}</Stat>}
    </Row>
  );
}

/**
 * `children` is a single string, which is why callers build number and word in one template
 * literal.
 */
const Stat = ({ icon: Icon, children }: { icon?: LucideIcon; children: string }) => (
  <Pill border="hairline" icon={Icon && <Icon size={13} />}>
    {children}
  </Pill>
);

function KindBadge({ document }: { document: RecordMap }) {
  const { name, icon, color } = fileKind(document);
  return (
    <Column align="center" gap={2}>
      <IconSquare icon={icon} color={color} />
      <Text size={11.5} weight={700} color={color}>
        {name}
      </Text>
    </Column>
  );
}
