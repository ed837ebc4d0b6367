/*
 * Shows one note for all the given loads that failed, and nothing while none has. The text takes
 * the first failure's message only, but the button reloads each failed list, all at once.
 */
import { Button } from '../../kit/look/button';
import { Row } from '../../kit/look/layout';
import { Text } from '../../kit/look/text';
import type { Load } from '../../kit/page/load';
import { errorMessage } from '../../util/failure';
import { NoteBox } from '../shared/note_box';

/** Says that folders or shelves didn't come, while the documents are there without them. */
export function MissingLists({ of: lists }: { of: readonly Load<unknown>[] }) {
  // Keeps each failed load beside its failure, for the message and for `reload`. Loads in another
  // state drop out.
  const failed = lists.flatMap((list) =>
    list.state.is === 'failed' ? [{ list, failure: list.state.failure }] : [],
  );
  if (failed.length === 0) return null;
  return (
    <NoteBox>
      <Row gap={10} wrap>
        <Text size={13.5} color="marked" grow>
          {`ফোল্ডার বা তাক আনা যায়নি, তাই সব ফাইল দেখানো হচ্ছে। ${errorMessage(failed[0]!.failure)}`}
        </Text>
        <Button
          kind="outlined"
          small
          fit
          onPress={() => Promise.all(failed.map(({ list }) => list.reload()))}
        >
          আবার চেষ্টা
        </Button>
      </Row>
    </NoteBox>
  );
}
