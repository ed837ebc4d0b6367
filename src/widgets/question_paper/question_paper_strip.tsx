/*
 * Lays out the files of a question paper as tiles, a picture by its thumbnail and a PDF by an icon
 * and its name. A press hands the tile's index to `onOpen`, or without it opens the viewer over
 * the current page, starting at that file.
 */
import { FileText } from 'lucide-react';
import { Icon } from '../../kit/look/icon';
import { Column, Row } from '../../kit/look/layout';
import { Text } from '../../kit/look/text';
import { usePage } from '../../kit/page/page_context';
import { asInt, asText, type JsonMap } from '../../util/parse';
import { PageTile } from '../pictures/page_tile';
import { openQuestionPaper } from './open_question_paper';
import { isPdf } from './paper_file';

/** The files of a question paper as small tiles. Each opens the paper there, unless told otherwise. */
export function QuestionPaperStrip(props: {
  files: readonly JsonMap[];
  /** With it files can be removed. */
  onRemove?: (id: number) => unknown;
  onOpen?: (index: number) => unknown;
}) {
  const page = usePage();
  const { files, onRemove } = props;
  // The viewer gets the whole list, not just the pressed file: the third of five tiles passes 2,
  // and the title there reads 3/5.
  const open = (initial: number) => openQuestionPaper(page, files, { initial });
  return (
    <Row wrap gap={12} align="start" padding={onRemove ? [10, 0, 0, 0] : 0}>
      {files.map((file, index) => {
        // Where this is null, the tile's place serves as its key, and it gets no remove button,
        // since `onRemove` can only be told an id.
        const id = asInt(file.id);
        return (
          <PageTile
            key={id ?? `place ${index}`}
            src={isPdf(file) ? undefined : asText(file.thumb_url ?? file.url)}
            label={isPdf(file) ? 'PDF' : `পাতা ${asText(file.page_no)}`}
            onPress={() => (props.onOpen ?? open)(index)}
            onRemove={onRemove && id !== null ? () => onRemove(id) : undefined}
            removeLabel="সরান"
          >
            <PdfTile name={asText(file.name) || 'PDF'} />
          </PageTile>
        );
      })}
    </Row>
  );
}

const PdfTile = ({ name }: { name: string }) => (
  <Column align="center" gap={4} padding={[0, 6, 16, 6]}>
    <Icon of={FileText} size={34} color="primary" />
    <Text size={10.5} height={1.35} align="center" lines={2}>
      {name}
    </Text>
  </Column>
);
