import { strokesFromJson } from '../../ink/model/page_ink';
import { AnnotatedPageImage } from '../../ink/picture/annotated_page_image';
import { bn } from '../../util/digits';
import { asText, type JsonMap } from '../../util/parse';
import { PageTile } from '../../widgets/pictures/page_tile';

/** A page with the teacher's ink, small. The ink is kept by parts of the page, so it fits any size. */
export function MarkedTile({ page, onPress }: { page: JsonMap; onPress: () => unknown }) {
  const strokes = strokesFromJson(page.annotations);
  return (
    <PageTile
      label={`পাতা ${bn(asText(page.page_no))}`}
      flagged={strokes.length > 0}
      whole
      onPress={onPress}
    >
      <AnnotatedPageImage page={{ ...page, url: page.thumb_url ?? page.url }} strokes={strokes} />
    </PageTile>
  );
}
