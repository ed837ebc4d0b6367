/*
 * Loads one script by its id and shows its photos below a card that sums up the student, the mark
 * and the state. `DeskPage` hands the loaded reply to the function inside it, which takes the
 * pages from it once for the count, the list and the zoom. Pressing a photo pushes the zoom page
 * with the whole array and the place of that photo.
 */
import { CheckerApi } from '../../../api/checker_calls';
import { Empty } from '../../../kit/look/empty';
import { Card, Column } from '../../../kit/look/layout';
import { Text } from '../../../kit/look/text';
import { useLoad } from '../../../kit/page/load';
import { LongList } from '../../../kit/page/long_list';
import { usePage } from '../../../kit/page/page_context';
import type { SavedArgs } from '../../../resume/resumable';
import { asFlag, asList, asMap, asText, type JsonMap } from '../../../util/parse';
import { DeskPage } from '../../shared/desk_page';
import { PageZoomScreen } from './page_zoom_screen';
import { ScriptPhoto } from './script_photo';

interface Props {
  id: number;
}

/** The photos of one script. Looking at them here takes the script from no teacher. */
export function ScriptViewScreen({ id }: Props) {
  const page = usePage();
  const script = useLoad(() => CheckerApi.checkerSubmission(id), [id], { again: 'never' });
  return (
    <DeskPage embedded={false} dark title={`খাতা #${id}`} of={script} retry>
      {(reply) => {
        // Mapped but not filtered, so an index means the same photo in the list and in the zoom;
        // index 0 is labelled as page 1.
        const pages = asList(reply.pages).map(asMap);
        const open = (at: number) => void page.push(<PageZoomScreen pages={pages} initial={at} />);
        return (
          <Column gap={12}>
            <Summary of={reply} count={pages.length} />
            {pages.length === 0 && <Empty>এই খাতায় কোনো ছবি নেই।</Empty>}
            <LongList>
              {pages.map((photo, at) => (
                <ScriptPhoto
                  // biome-ignore lint/suspicious/noArrayIndexKey: pages are only read, in their order
                  key={at}
                  photo={photo}
                  label={`পাতা ${at + 1}`}
                  onOpen={() => open(at)}
                />
              ))}
            </LongList>
          </Column>
        );
      }}
    </DeskPage>
  );
}

// The name `id` has to be the same here and in `resumeFrom`, which reads it back as an integer.
ScriptViewScreen.resumeAs = ({ id }: Props) => ({ id });
ScriptViewScreen.resumeFrom = (saved: SavedArgs): Props => ({ id: saved.int('id') });

function Summary({ of, count }: { of: JsonMap; count: number }) {
  const { label, mobile } = asMap(of.student);
  const { awarded_marks: marks, total_marks, is_late, published_at } = asMap(of.submission);
  // Facts that don't apply are `false` and are filtered out before joining, so no stray dots
  // appear. A script with 3 photos, no mark and a late arrival gives three facts and two dots. A
  // mark of 0 counts as given, since only null and undefined mean that there is none.
  const facts = [
    `ছবি ${count} টি`,
    marks == null ? 'নম্বর এখনো দেওয়া হয়নি' : `নম্বর ${asText(marks)}/${asText(total_marks)}`,
    asFlag(is_late) && 'দেরিতে জমা',
    published_at != null && 'ফল প্রকাশিত',
  ];
  return (
    <Card gap={4}>
      <Text heading={2}>{asText(label)}</Text>
      {asText(mobile) && <Text>{asText(mobile)}</Text>}
      <Text note>{facts.filter(Boolean).join(' · ')}</Text>
    </Card>
  );
}
