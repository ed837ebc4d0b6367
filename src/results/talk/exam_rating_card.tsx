/*
 * Asks for one to five stars and an optional note on the question paper. The outer component loads
 * what was given before and mounts Rating only once that is there and rating is allowed, because
 * Rating copies it into its state at mount. From then on the state is updated from the student's
 * taps and from the replies to sending.
 */
import { Star } from 'lucide-react';
import { useState } from 'react';
import { ExamApi } from '../../api/exam_calls';
import { TextField } from '../../kit/fields/text_field';
import { showSnack } from '../../kit/layers/messenger';
import { Button, IconButton } from '../../kit/look/button';
import { Card, Row } from '../../kit/look/layout';
import { Text } from '../../kit/look/text';
import { useLoad } from '../../kit/page/load';
import { usePage } from '../../kit/page/page_context';
import { asFlag, asInt, asNum, asText, type JsonMap } from '../../util/parse';

interface Props {
  examEventId: number;
}

/** What a student thinks of the question paper; takes no room where there is nothing to ask. */
export function ExamRatingCard({ examEventId }: Props) {
  const { value: given } = useLoad(() => ExamApi.examRating(examEventId), [examEventId], {
    again: 'never',
  });
  // Rating must not mount earlier: its useState calls read the loaded values on the first render
  // only.
  return given && asFlag(given.can_rate) && <Rating examEventId={examEventId} given={given} />;
}

function Rating({ examEventId, given }: Props & { given: JsonMap }) {
  const page = usePage();
  // The rating the server is known to hold, with 0 for none; it also decides whether the button
  // says send or change.
  const [mine, setMine] = useState(asInt(given.my_stars) ?? 0);
  // Null means there is no average yet, and the line with average and count is left out.
  const [average, setAverage] = useState(asNum(given.average));
  const [count, setCount] = useState(asInt(given.count) ?? 0);
  // The stars now picked, which may differ from those sent. With 3 sent and 5 picked, five stars
  // are filled, only the fifth counts as pressed, and the tick disappears until 5 is sent.
  const [stars, setStars] = useState(mine);
  const [note, setNote] = useState(asText(given.my_note));
  const [sending, setSending] = useState(false);

  // The star buttons are disabled meanwhile, so the stars cannot change under the request. The
  // form shows only above 0 stars, so 0 is never sent.
  const send = async () => {
    setSending(true);
    await page.attempt(async () => {
      const reply = await ExamApi.rateExam(examEventId, stars, note.trim());
      // Reached only when the call succeeded; after a failure the old rating stands and the picked
      // stars and note are still there to send again.
      setMine(stars);
      setAverage(asNum(reply.average));
      // A reply without a count keeps the number shown before.
      setCount((before) => asInt(reply.count) ?? before);
      if (page.shown) showSnack('ধন্যবাদ — আপনার মতামত পৌঁছেছে।');
    });
    setSending(false);
  };

  return (
    <Card gap={8}>
      <Row gap={8} justify="between" wrap>
        <Text heading={2}>প্রশ্নপত্র কেমন হয়েছে?</Text>
        {average !== null && <Text note>{`গড় ${average.toFixed(1)} ★  (${count} জন)`}</Text>}
      </Row>
      <Row justify="between" wrap>
        <Row margin={[0, 0, 0, -8]}>
          {[1, 2, 3, 4, 5].map((star) => (
            <IconButton
              key={star}
              icon={<Star size={28} fill={star <= stars ? 'currentColor' : 'none'} />}
              label={`${star} তারা`}
              color={star <= stars ? 'gold' : 'muted'}
              pressed={star === stars}
              disabled={sending}
              onPress={() => setStars(star)}
            />
          ))}
        </Row>
        {mine > 0 && stars === mine && (
          <Text size={13} color="teal">
            ✓ দেওয়া হয়েছে
          </Text>
        )}
      </Row>
      {stars > 0 && (
        <>
          <TextField
            hint="কিছু বলতে চাইলে লিখুন (ঐচ্ছিক)"
            value={note}
            onChange={setNote}
            lines={[1, 2]}
            limit={500}
            counter={false}
            small
            enterKeyHint="enter"
          />
          <Row justify="end">
            <Button small fit busy={false} disabled={sending} onPress={send}>
              {sending ? 'পাঠানো হচ্ছে…' : mine > 0 ? 'মতামত বদলান' : 'মতামত পাঠান'}
            </Button>
          </Row>
        </>
      )}
    </Card>
  );
}
