/*
 * Shows one file of a question paper at a time: a PDF through the inline view, under a row that
 * opens it elsewhere, and anything else as a picture. A single index in state picks the file and
 * the number in the title, and the page's arrows move it. Alongside, an effect follows `hide` and
 * closes the page once it is true.
 */
import { ExternalLink } from 'lucide-react';
import { type ReactNode, useEffect, useState } from 'react';
import { Button } from '../../kit/look/button';
import { Box, Column, ResponsiveCenter, Row } from '../../kit/look/layout';
import { Text } from '../../kit/look/text';
import { Page } from '../../kit/page/page';
import { usePage } from '../../kit/page/page_context';
import { asText, type JsonMap } from '../../util/parse';
import type { Value } from '../../util/value';
import { inlinePdfView } from '../pdf/inline_pdf_view';
import { PageArrows } from '../pictures/page_arrows';
import { isPdf, openPaperExternally } from './paper_file';
import { PaperPicture } from './paper_picture';

interface Props {
  /** At least one. */
  files: readonly JsonMap[];
  /**
   * Counted from 0 and only read for the first state, so a later change moves nothing. It must lie
   * inside `files`; `openQuestionPaper` clamps it.
   */
  initial: number;
  top?: ReactNode;
  bottom?: ReactNode;
  hide?: Value<boolean>;
}

/** A question paper over the whole page, one file at a time. */
export function PaperViewerScreen({ files, initial, top, bottom, hide }: Props) {
  const page = usePage();
  const [index, setIndex] = useState(initial);
  useEffect(() => {
    // Nobody may read it any more, also where another page covers it.
    const look = () => {
      if (hide?.now) page.close();
    };
    // Looks once at the value as it stands now; the watcher is for later changes, and what `watch`
    // returns becomes the effect's cleanup.
    look();
    return hide?.watch(look);
  }, [hide, page]);

  // The file's id is also the key of its view, so going to a file with another id starts afresh,
  // without the last picture's failure.
  const file = files[index]!;
  const isOne = files.length === 1;
  return (
    <Page
      title={isOne ? 'প্রশ্নপত্র' : `প্রশ্নপত্র · ${index + 1}/${files.length}`}
      fill
      head={top}
      foot={bottom}
      actions={!isOne && <PageArrows at={index} count={files.length} onGo={setIndex} />}
    >
      {isPdf(file) ? (
        <PdfFile key={asText(file.id)} file={file} />
      ) : (
        <PaperPicture key={asText(file.id)} url={asText(file.url)} />
      )}
    </Page>
  );
}

const PdfFile = ({ file }: { file: JsonMap }) => (
  <>
    <Box background="surface-highest">
      <ResponsiveCenter maxWidth={760} padding={[2, 4, 2, 16]}>
        <Row gap={8}>
          <Text size={13} grow>
            PDF দেখা না গেলে পাশের বোতামে খুলুন
          </Text>
          <Button
            kind="text"
            fit
            small
            icon={<ExternalLink size={16} />}
            onPress={() => openPaperExternally(file)}
            data-key="paper-open-external"
          >
            আলাদা করে খুলুন
          </Button>
        </Row>
      </ResponsiveCenter>
    </Box>
    <Column grow>{inlinePdfView(asText(file.url))}</Column>
  </>
);
