import { Row } from '../../kit/look/layout';
import { usePage } from '../../kit/page/page_context';
import { asText, type RecordMap } from '../../util/parse';
import { PageTile } from '../../widgets/pictures/page_tile';
import { openPicture } from '../../widgets/pictures/picture_dialog';

/** The pages that were sent, in their order. One whose photo is poor stands in a red frame. */
export function SentPages(props: {
  pages: RecordMap[];
  /** With it pages can be removed. */
  onRemove?: (pageId: number) => unknown;
}) {
  const page = usePage();
  const { pages, onRemove } = props;
  return (
    <Row wrap gap={onRemove ? 14 : 8} align="start" padding={onRemove ? [10, 0, 0, 0] : 0}>
      {pages.map((sent) => {
        const label = `পাতা ${asText(sent.page_no)}`;
        return (
          <PageTile
            key={sent.id}
            src={asText(sent.thumb_url ?? sent.url)}
            label={label}
            flagged={sent.quality_flag != null}
            onPress={() => openPicture(page, asText(sent.url), label)}
            onRemove={onRemove && (() => onRemove(sent.id))}
          />
        );
      })}
    </Row>
  );
}
