/*
 * Imports questions pasted as plain text, with an optional preview beforehand. Both buttons build
 * their request with the same payload function and call the same endpoint; only the preview flag
 * tells them apart. The preview calls the desk directly, while the import goes through
 * sendingMany, which compares the bank's size when an answer is lost. Each keeps the other's
 * button disabled while it runs, and both write their reply into one outcome, shown at the foot of
 * the form.
 */
import { ClipboardPaste, Eye, ListChecks } from 'lucide-react';
import { useContext, useState } from 'react';
import { QuestionsDeskApi } from '../../../api/desks/questions_calls';
import { Form } from '../../../kit/fields/form';
import { TextField } from '../../../kit/fields/text_field';
import { useDraft } from '../../../kit/fields/use_draft';
import { Button, Sending } from '../../../kit/look/button';
import { Box, Row } from '../../../kit/look/layout';
import { Text } from '../../../kit/look/text';
import { usePage } from '../../../kit/page/page_context';
import { useUnsaved } from '../../../kit/page/unsaved';
import { Refusal } from '../../../util/failure';
import { asInt, asList, asMap, asText, type JsonMap } from '../../../util/parse';
import { CardHead } from '../../shared/card_head';
import type { TopicSelection } from '../topics/taxonomy';
import { TopicPicker } from '../topics/topic_picker';
import { SampleButton } from './csv_box';
import { ImportErrors, ImportResult, ResultLine } from './import_result';
import { sendingMany } from './many_at_once';
import { noOrigin, OriginFields, originBody } from './origin_fields';
import { TrackChips } from './track_chips';

/**
 * One value for both kinds of reply, so a preview and an import result can't be shown together:
 * whichever came last replaces the other.
 */
type Outcome = { is: 'preview' | 'import'; reply: JsonMap };

/** Questions that were written elsewhere, pasted as plain text. The backend reads them. */
export function ImportQuestionsCard() {
  const page = usePage();
  // The text is a draft with a single field rather than a plain state, so that after an import
  // reset can be told which text was sent.
  const [{ text }, set, reset] = useDraft(() => ({ text: '' }));
  const [topic, setTopic] = useState<TopicSelection | null>(null);
  const [origin, setOrigin] = useDraft(noOrigin);
  const [outcome, setOutcome] = useState<Outcome | null>(null);
  const [isLooking, setLooking] = useState(false);
  // The initialiser makes the sender once and keeps it over later renders. A second press thus
  // goes through the same sender as the first, which matters after a lost answer.
  const [sending] = useState(() => sendingMany(QuestionsDeskApi.adminImportQuestions));
  // The sample is compared letter by letter. Once it has been edited, it counts as the person's
  // own text.
  useUnsaved(text.trim() !== '' && text !== SAMPLE);

  // Topic, source, year and tracks are left out where they aren't given. The text goes as it was
  // typed, untrimmed, since blank lines separate the questions.
  const payload = (preview: boolean): JsonMap => ({
    text,
    ...(topic && { topic_id: topic.topicId }),
    ...originBody(origin),
    preview,
  });
  // Needs no topic, unlike the import. Blank text ends it without a message. The import button is
  // disabled from setLooking(true) until the attempt has ended.
  const look = async () => {
    if (!text.trim()) return;
    setLooking(true);
    await page.attempt(async () => {
      const reply = await QuestionsDeskApi.adminImportQuestions(payload(true));
      setOutcome({ is: 'preview', reply });
    });
    setLooking(false);
  };
  // Blank text is passed over in silence, but a missing topic is refused with a message. Any
  // failure thrown here goes to the Form, which was given this function.
  const save = async () => {
    if (!text.trim()) return;
    if (!topic) throw new Refusal('ইমপোর্টের আগে বিষয় ও অধ্যায় বাছুন');
    // If this fails, the lines below don't run, so the pasted text stays for another try.
    const { reply } = await sending.send(payload(false));
    if (reply) setOutcome({ is: 'import', reply });
    // The text here is the one from the moment of the press. Passing it lets reset tell what was
    // sent from what was typed while the request ran.
    reset({ text });
  };

  return (
    <Form onSubmit={save}>
      <CardHead icon={ClipboardPaste} color="primary" title="প্রশ্ন ইমপোর্ট (পেস্ট করে)" />
      <Text size={13}>{HINT}</Text>
      <SampleButton onPress={() => set('text')(SAMPLE)} />
      <TopicPicker onChanged={setTopic} />
      <OriginFields origin={origin} set={setOrigin} sourceLabel="সোর্স (ঐচ্ছিক)" />
      <TextField
        aria-label="প্রশ্ন"
        hint="এখানে প্রশ্ন পেস্ট করুন…"
        lines={[8, 20]}
        textStyle={{ fontSize: 14, lineHeight: 1.4 }}
        value={text}
        onChange={set('text')}
      />
      <TrackChips selected={origin.trackIds} onChanged={setOrigin('trackIds')} />
      <Row gap={10}>
        <Box grow>
          <PreviewButton onPress={look} />
        </Box>
        <Box grow>
          <Button submit icon={<ListChecks size={20} />} disabled={isLooking}>
            ইমপোর্ট
          </Button>
        </Box>
      </Row>
      {outcome?.is === 'preview' && <Preview of={outcome.reply} />}
      {outcome?.is === 'import' && (
        <ImportResult of={outcome.reply}>
          <ResultLine of={outcome.reply} />
          <ImportErrors of={outcome.reply} />
        </ImportResult>
      )}
    </Form>
  );
}

/**
 * The format described here has to agree with SAMPLE and with what the backend can read.
 */
const HINT = `যেকোনো ওয়েবসাইট বা যেকোনো জায়গায় বানানো প্রশ্ন এখানে পেস্ট করুন। প্রতিটি প্রশ্ন ফাঁকা লাইন দিয়ে আলাদা।
ফরম্যাট: প্রশ্ন → ৪টি অপশন (ক/খ/গ/ঘ বা A/B/C/D) → "উত্তর: খ" → "ব্যাখ্যা: …" (ঐচ্ছিক)।`;

/**
 * Shows two questions parted by a blank line, the second without an explanation, since that is
 * optional. It is also the value that the unsaved check compares with.
 */
const SAMPLE = `১। বাংলাদেশের রাজধানী কোথায়?
ক) চট্টগ্রাম
খ) ঢাকা
গ) খুলনা
ঘ) সিলেট
উত্তর: খ
ব্যাখ্যা: ঢাকা বাংলাদেশের রাজধানী।

২। সূর্য কোন দিকে ওঠে?
ক) পূর্ব
খ) পশ্চিম
গ) উত্তর
ঘ) দক্ষিণ
উত্তর: ক`;

/** The button of the preview, disabled while the questions are being sent. */
const PreviewButton = ({ onPress }: { onPress: () => Promise<void> }) => (
  <Button
    kind="outlined"
    icon={<Eye size={20} />}
    disabled={useContext(Sending) === 'running'}
    onPress={onPress}
  >
    প্রিভিউ
  </Button>
);

/** How many questions the preview shows. */
const SHOWN = 3;

/**
 * The counts come from the reply, not from the rows drawn: with 12 of 15 blocks valid the heading
 * says 12/15, though at most three questions follow.
 */
function Preview({ of: reply }: { of: JsonMap }) {
  // Cutting comes before converting, so only the rows that are shown are turned into maps. In each
  // row correct is a place counted from 0, so 1 names the second option.
  const parsed = asList(reply.parsed).slice(0, SHOWN).map(asMap);
  return (
    <ImportResult of={reply} fill="secondary-container">
      <Text weight={700}>
        🔍 প্রিভিউ: {asText(reply.valid)}/{asText(reply.total_blocks)} টি প্রশ্ন ঠিকভাবে পার্স হয়েছে
      </Text>
      <ImportErrors of={reply} />
      {parsed.map((question, at) => (
        // biome-ignore lint/suspicious/noArrayIndexKey: they stay as they came
        <Text key={at} size={12}>
          {`✔ ${asText(question.stem)}\n   সঠিক: ${correctOf(question)}`}
        </Text>
      ))}
    </ImportResult>
  );
}

/** The right option of a parsed question; a dash where it is none of the options. */
const correctOf = ({ options, correct }: JsonMap): string =>
  asText(asList(options)[asInt(correct) ?? 0]) || '—';
