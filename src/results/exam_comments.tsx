/*
 * Shows the discussion of one exam as threads with their answers, and lets those who may comment
 * write, answer and delete. `useTalk` holds the last reply of the backend, and the whole section
 * is drawn from it. Sending and deleting do not edit that copy: each is followed by a new load.
 * The comment being answered is kept apart from the talk and looked up again in it on each render.
 */
import { Lock, MessagesSquare } from 'lucide-react';
import { Fragment, useEffect, useEffectEvent, useRef, useState } from 'react';
import { Api } from '../api/api';
import { ExamApi } from '../api/exam_calls';
import type { TextFieldHandle } from '../kit/fields/field_handle';
import { showSnack } from '../kit/layers/messenger';
import { Icon } from '../kit/look/icon';
import { Box, Card, Divider, Row } from '../kit/look/layout';
import { Text } from '../kit/look/text';
import { usePage } from '../kit/page/page_context';
import { asFlag, asInt, asList, asMap, asText, type JsonMap } from '../util/parse';
import { CommentComposer } from './comment_composer';
import { ExamComment } from './exam_comment';

/** The talk under an exam, once its results are out. */
export function ExamCommentsSection({ examEventId }: { examEventId: number }) {
  const page = usePage();
  const [talk, load] = useTalk(examEventId);
  // The comment as it was when picked. A reload brings new objects, so it is matched with the
  // fresh threads by id and not by identity.
  const [chosen, setChosen] = useState<JsonMap | null>(null);
  const field = useRef<TextFieldHandle>(null);
  if (!talk) return null;
  if (!asFlag(talk.open)) return <Closed note={asText(talk.note)} />;

  const mayComment = asFlag(talk.can_comment);
  const comments = asList(talk.data).map(asMap);
  // The loose comparison takes null and a missing `parent_id` alike as the start of a thread. The
  // heading counts these alone, without the answers.
  const threads = comments.filter(({ parent_id }) => parent_id == null);
  const answers = comments.filter(({ parent_id }) => parent_id != null);
  // It may have been deleted meanwhile: nobody would see an answer to it.
  const answered = chosen && threads.find(({ id }) => id === chosen.id);

  // A failure is not caught here, so it reaches the composer that called, and the picked comment
  // stays picked. The reload is left to `onSent`.
  const post = async (text: string) => {
    await ExamApi.postExamComment(examEventId, text, answered ? asInt(answered.id) : null);
    // Another comment may have been picked while the request ran. If 7 was picked at sending and 9
    // is by now, 9 stays; only an unchanged pick is cleared.
    setChosen((now) => (now === chosen ? null : now));
  };
  const remove = async ({ id }: JsonMap) => {
    try {
      await ExamApi.deleteExamComment(examEventId, asInt(id) ?? 0);
      // A failed reload does not throw, since `useTalk` keeps the known talk then; the message
      // below is thus about the deletion.
      await load();
    } catch (failure) {
      // The reply may come after the reader has left, and then no message is shown.
      if (page.shown) showSnack(Api.errorMessage(failure));
    }
  };
  const bubble = (comment: JsonMap) => (
    <ExamComment
      comment={comment}
      mayComment={mayComment}
      onAnswer={() => {
        // The pick is set first, then the cursor goes to the composer. The field is missing where
        // commenting is not allowed, hence the optional call.
        setChosen(comment);
        field.current?.focus();
      }}
      onDelete={() => remove(comment)}
    />
  );

  return (
    <Card gap={10}>
      <Row gap={8}>
        <Icon of={MessagesSquare} size={20} color="primary" />
        <Text weight={600} heading={2}>{`আলোচনা (${threads.length})`}</Text>
      </Row>
      {threads.length === 0 && (
        <Text size={14} color="muted">
          এখনো কোনো মন্তব্য নেই — আপনিই প্রথম লিখুন।
        </Text>
      )}
      {threads.map((comment, at) => (
        <Fragment key={asText(comment.id) || at}>
          {bubble(comment)}
          {answers
            .filter(({ parent_id }) => parent_id === comment.id)
            .map((answer, at) => (
              <Box key={asText(answer.id) || at} margin={[0, 0, 0, 22]}>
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
          onSent={load}
        />
      ) : (
        <Text size={13} color="muted">
          {asText(talk.joined_note) || 'এই পরীক্ষায় যাঁরা অংশ নিয়েছেন তাঁরাই মন্তব্য করতে পারেন।'}
        </Text>
      )}
    </Card>
  );
}

/** The talk as it was last heard, and a way to ask for it again. Null until the first reply. */
function useTalk(examEventId: number) {
  const [talk, setTalk] = useState<JsonMap | null>(null);
  // The number of the latest request. It is a ref because it must outlive renders, and changing it
  // need not cause one.
  const newest = useRef(0);
  const load = async () => {
    const turn = ++newest.current;
    const reply = await ExamApi.examComments(examEventId).catch(() => null);
    // Replies may come out of order: if request 2 is answered before request 1, the late reply 1
    // no longer matches the newest number and is dropped. A failed request keeps the known talk,
    // and with none known an empty map ends the waiting state.
    if (turn === newest.current) setTalk((known) => reply ?? known ?? {});
  };
  // `load` is made anew on each render. As a dependency of the effect it would start a request
  // after each reply, without end; the effect event lets the effect run on mount alone.
  const start = useEffectEvent(() => void load());
  useEffect(() => start(), []);
  return [talk, load] as const;
}

/**
 * Stands in for the whole section while the talk is not open; the backend's note goes before the
 * standing text.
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
