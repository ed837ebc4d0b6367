/*
 * Lets a guest look up an exam result by mobile number. The form holds what is being typed, while
 * `asked` holds the number of the last look-up, so typing alone starts no request. Each look-up
 * mounts a fresh `Found`, which loads the reply with its questions and shows the result or a
 * message that there is none. A number passed in by the caller is looked up at once, without the
 * form.
 */
import { Phone, SearchX } from 'lucide-react';
import { useState } from 'react';
import { ExamApi } from '../api/exam_calls';
import { Form } from '../kit/fields/form';
import { putKeyboardAway } from '../kit/fields/keyboard';
import { TextField } from '../kit/fields/text_field';
import { Button } from '../kit/look/button';
import { Empty } from '../kit/look/empty';
import { Box, Card, Column, ResponsiveCenter, Row } from '../kit/look/layout';
import { Text } from '../kit/look/text';
import { Loaded, useLoad } from '../kit/page/load';
import { Page } from '../kit/page/page';
import { Refusal } from '../util/failure';
import { asFlag, asText } from '../util/parse';
import { GuestResult } from './guest_result';
import { PaperIsIn } from './paper_is_in';
import { readQuestions } from './questions/solved_questions';

interface Props {
  examEventId: number;
  /** The number that the exam was taken with, where it is known. */
  mobile?: string;
  /** The paper has been handed in just now. */
  justIn?: boolean;
}

/** The result of who took a shared exam without an account, found by the mobile number. */
export function GuestResultScreen({ examEventId, mobile = '', justIn = false }: Props) {
  // A number of spaces alone becomes an empty string, which also keeps the first look-up from
  // starting. Any other number fills the field as it was given.
  const [typed, setTyped] = useState(mobile.trim() && mobile);
  // Null until there is something to look up. Turn 0 is kept for the number that came with the
  // page.
  const [asked, setAsked] = useState(typed ? { mobile: typed, turn: 0 } : null);

  const look = () => {
    const number = typed.trim();
    // Counted after trimming, so ' 01712 ' has 5 characters and is refused. The 'mobile' given
    // here is also the `data-key` of the field.
    if (number.length < 6) throw new Refusal('সঠিক মোবাইল নম্বর দিন।', 'mobile');
    // Comes after the check, so a refused number leaves the keyboard up for correcting it.
    putKeyboardAway();
    // The turn is the key of `Found`, so it grows even for the same number, and pressing again
    // asks again. With nothing asked before, the first turn is 1; the notice for a paper just
    // handed in is bound to turn 0 and goes away with the first search by hand.
    setAsked((last) => ({ mobile: number, turn: (last?.turn ?? 0) + 1 }));
  };

  return (
    <Page title="ফলাফল">
      <ResponsiveCenter maxWidth={720} padding={16}>
        <Column gap={14}>
          <Card padding={12}>
            <Form byEnter onSubmit={look}>
              <Row gap={10} align="stretch">
                <Box grow>
                  <TextField
                    label="মোবাইল নম্বর"
                    value={typed}
                    onChange={setTyped}
                    leading={<Phone size={18} />}
                    name="tel"
                    autoComplete="tel"
                    inputMode="tel"
                    enterKeyHint="search"
                    data-key="mobile"
                  />
                </Box>
                <Button kind="brand" fit submit>
                  ফল দেখুন
                </Button>
              </Row>
            </Form>
          </Card>
          {asked ? (
            <Found
              key={asked.turn}
              examEventId={examEventId}
              mobile={asked.mobile}
              justIn={justIn && asked.turn === 0}
            />
          ) : (
            <Box padding={24}>
              <Text align="center" color="muted">
                যে মোবাইল দিয়ে পরীক্ষা দিয়েছেন, সেটি লিখে ফল দেখুন।
              </Text>
            </Box>
          )}
        </Column>
      </ResponsiveCenter>
    </Page>
  );
}

/** What one look-up brought. */
function Found({ examEventId, mobile, justIn }: Required<Props>) {
  // Both steps are one load, so the result appears only when its questions are ready too.
  const result = useLoad(
    async () => {
      const reply = await ExamApi.guestResult(examEventId, mobile);
      // A reply that found nothing passes through here as well; `found` is looked at only when
      // drawing.
      return { reply, ...(await readQuestions(reply)) };
    },
    [examEventId, mobile],
    { again: 'never' },
  );
  return (
    <>
      {justIn && <PaperIsIn result={result} />}
      <Loaded of={result} retry={false}>
        {({ reply, questions }) =>
          asFlag(reply.found) ? (
            <GuestResult result={reply} questions={questions} />
          ) : (
            <Empty icon={<SearchX size={40} />}>{asText(reply.message) || 'ফল পাওয়া যায়নি।'}</Empty>
          )
        }
      </Loaded>
    </>
  );
}
