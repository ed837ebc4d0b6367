/*
 * Loads the talk under an exam, groups its comments into threads with their answers, and lets the
 * student write, answer and delete. The id of the comment being answered is the shared state: a
 * bubble sets it, the composer shows and clears it, and post sends it as the parent. Sending goes
 * through a SureRequest, which can look for the comment in a fresh list when the reply was lost.
 */
import { Lock, MessagesSquare } from 'lucide-react';
import { Fragment, useRef, useState } from 'react';
import { ExamApi } from '../../api/exam_calls';
import type { TextFieldHandle } from '../../kit/fields/field_handle';
import { showSnack } from '../../kit/layers/messenger';
import { Empty } from '../../kit/look/empty';
import { Icon } from '../../kit/look/icon';
import { Box, Card, Divider, Row } from '../../kit/look/layout';
import { Text } from '../../kit/look/text';
import { HeldPart } from '../../kit/page/held';
import { Loaded, useLoad } from '../../kit/page/load';
import { usePage } from '../../kit/page/page_context';
import { asFlag, asId, asRecords, asText, type RecordMap } from '../../util/parse';
import { newRow, SureRequest } from '../../util/sure_request';
import { CommentComposer } from './comment_composer';
import { ExamComment } from './exam_comment';

/**
 * The text must arrive trimmed, as the composer sends it: the search after a lost reply compares
 * it with the trimmed body of each row, and an untrimmed one would never be found.
 */
interface Comment {
  text: string;
  /** The comment that it answers. */
  parent: number | null;
}

/** Sends a comment. After a lost reply it has arrived if it stands among the student's own. */
const newComment = (examEventId: number) =>
  new SureRequest(
    ({ text, parent }: Comment) => ExamApi.postExamComment(examEventId, text, parent),
    newRow(
      async () => (await ExamApi.examComments(examEventId)).data,
      (row: RecordMap, { text, parent }: Comment) =>
        asFlag(row.is_mine) && asText(row.body).trim() === text && asId(row.parent_id) === parent,
    ),
  );

/** The talk under an exam, once its results are out. */
export function ExamCommentsSection({ examEventId }: { examEventId: number }) {
  const page = usePage();
  const load = useLoad(() => ExamApi.examComments(examEventId), [examEventId], { again: 'visit' });
  // Without a value the talk counts as an empty map, so the reads below need no checks of their
  // own.
  const { state, value: talk = {} } = load;
  const [chosen, setChosen] = useState<number | null>(null);
  const field = useRef<TextFieldHandle>(null);
  // The initialiser runs once per mount, so the same request object serves across renders instead
  // of a new one being made each time.
  const [comment] = useState(() => newComment(examEventId));
  // React needs the hooks in the same order on every render, so these early returns have to stay
  // below them all.
  if (state.is === 'pending') return null;
  if (!asFlag(talk.open)) return <Closed note={asText(talk.note)} />;

  const mayComment = asFlag(talk.can_comment);
  const comments = asRecords(talk.data);
  // The heading counts these alone: 3 threads with 5 answers show as 3.
  const threads = comments.filter(({ parent_id }) => parent_id == null);
  // Answers are drawn only beneath their parent, so one whose parent is not in the list does not
  // appear.
  const answers = comments.filter(({ parent_id }) => parent_id != null);
  // It may have been deleted meanwhile: nobody would see an answer to it.
  const answered = threads.find(({ id }) => id === chosen);

  // If sending fails, the lines after it are skipped: the chosen comment stays chosen, and the
  // error goes on to the composer's page.attempt.
  const post = async (text: string) => {
    await comment.send({ text, parent: answered?.id ?? null });
    // The student may have picked another comment while this one was on its way. If 12 was
    // answered and 15 has been chosen since, 15 stays; only an unchanged choice is cleared.
    setChosen((now) => (now === chosen ? null : now));
    if (page.shown) showSnack('মন্তব্য পাঠানো হয়েছে — অ্যাডমিন অনুমোদন করলে সবাই দেখবেন।');
  };
  // Serves threads and answers alike; ExamComment itself withholds the answer button where it does
  // not belong.
  const bubble = (comment: RecordMap) => (
    <HeldPart>
      <ExamComment
        comment={comment}
        mayComment={mayComment}
        onAnswer={() => {
          setChosen(comment.id);
          // The composer is there only for those who may comment, hence the optional call.
          field.current?.focus();
        }}
        onDelete={() => page.attempt(() => ExamApi.deleteExamComment(examEventId, comment.id))}
      />
    </HeldPart>
  );

  return (
    <Loaded of={load}>
      {() => (
        <Card gap={10}>
          <Row gap={8}>
            <Icon of={MessagesSquare} size={20} color="primary" />
            <Text heading={2}>{`আলোচনা (${threads.length})`}</Text>
          </Row>
          {threads.length === 0 && <Empty small>এখনো কোনো মন্তব্য নেই — আপনিই প্রথম লিখুন।</Empty>}
          {threads.map((comment) => (
            <Fragment key={comment.id}>
              {bubble(comment)}
              {answers
                .filter(({ parent_id }) => asId(parent_id) === comment.id)
                .map((answer) => (
                  <Box key={answer.id} margin={[0, 0, 0, 22]}>
                    {bubble(answer)}
                  </Box>
                ))}
            </Fragment>
          ))}
          <Divider />
          {mayComment ? (
            <CommentComposer
              ref={field}
              answered={answered ? asText(answered.author) : undefined}
              onForget={() => setChosen(null)}
              onSend={post}
            />
          ) : (
            <Text note>
              {asText(talk.joined_note) || 'এই পরীক্ষায় যাঁরা অংশ নিয়েছেন তাঁরাই মন্তব্য করতে পারেন।'}
            </Text>
          )}
        </Card>
      )}
    </Loaded>
  );
}

/**
 * The server's note comes first; the fixed sentence stands in when it is empty.
 */
const Closed = ({ note }: { note: string }) => (
  <Card>
    <Row gap={10}>
      <Icon of={Lock} size={20} color="muted" />
      <Text size={14} color="muted" grow>
        {note || 'ফল প্রকাশের পর আলোচনা খুলবে।'}
      </Text>
    </Row>
  </Card>
);
