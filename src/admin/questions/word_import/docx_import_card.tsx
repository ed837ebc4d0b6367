/*
 * Leads a Word file from picking through reading and review to saving in the question bank. One
 * `WordImport` per card holds the file, the patterns, the questions and the destination; the
 * components here draw its values through `useValue` and answer by calling its methods. Questions
 * that `flow.take` or `flow.readAgain` finds appear in the review, whose form submits to
 * `flow.save`, and the counts of the reply are shown below. Before a list with corrections is
 * replaced, the card asks. Subjects and exams are loaded apart from the flow and count as empty
 * lists until they are there.
 */
import './docx_import_card.css';
import { FileText, RefreshCw, Save, Upload } from 'lucide-react';
import { useEffect, useEffectEvent, useState } from 'react';
import { QuestionsDeskApi } from '../../../api/desks/questions_calls';
import { inBase64, pickFile } from '../../../device/file_picker';
import { Form } from '../../../kit/fields/form';
import { TextField } from '../../../kit/fields/text_field';
import { confirm } from '../../../kit/layers/dialog';
import { showSnack } from '../../../kit/layers/messenger';
import { Button, Spinner } from '../../../kit/look/button';
import { Fold } from '../../../kit/look/fold';
import { Icon } from '../../../kit/look/icon';
import { Column, Divider, Row } from '../../../kit/look/layout';
import { Pill } from '../../../kit/look/pill';
import { Text } from '../../../kit/look/text';
import { useValue } from '../../../kit/look/use_value';
import { useLoad } from '../../../kit/page/load';
import { useDismissal, usePage } from '../../../kit/page/page_context';
import { useUnsaved } from '../../../kit/page/unsaved';
import { RichBody } from '../../../question_text/rich_text';
import { bn } from '../../../util/digits';
import { errorMessage } from '../../../util/failure';
import { asInt, type JsonMap, type RecordMap } from '../../../util/parse';
import { NoteBox } from '../../shared/note_box';
import { ImportErrors, ImportResult } from '../adding/import_result';
import { AllExams } from '../exam_choices';
import { type Subject, Taxonomy } from '../topics/taxonomy';
import { DestinationFields } from './destination_fields';
import { HintPanel } from './hint_panel';
import type { TopicHint } from './parsed_question';
import { QuestionPreviews } from './question_previews';
import { SampleGuide } from './sample_guide';
import { SubjectSheet } from './subject_sheet';
import { TopicSheet } from './topic_sheet';
import { type ImportState, type PickedSubject, type PickedTopic, WordImport } from './word_import';

interface Props {
  /** The exam that is chosen at first for the questions. */
  examEventId?: number | null;
  /** Called after every save. */
  onDone?: () => void;
}

/** Takes multiple-choice questions out of a Word file into the question bank. */
export function DocxImportCard({ examEventId = null, onDone }: Props) {
  const page = usePage();
  // Made once by the state initializer and kept for as long as the card is mounted, so a later
  // change of `examEventId` does not reach it.
  const [flow] = useState(() => new WordImport(QuestionsDeskApi, showSnack, examEventId));
  const state = useValue(flow.state);
  // An effect event calls the newest `onDone` without being a dependency, so a new callback from
  // the owner does not make the flow enter again.
  const saved = useEffectEvent(() => onDone?.());
  // What `enter` returns is handed to React as the cleanup of this effect.
  useEffect(() => flow.enter({ saved: () => saved() }), [flow]);

  const subjects = useSubjects();
  // Where the exams can't be loaded, the questions can still be added to the bank.
  const exams = useLoad(AllExams.load, []);

  const { file, busy, questions, warnings, result } = state;
  // Read with two thresholds: leaving the page asks at every value but 'no', while replacing the
  // list asks only at 'mended'. Questions without corrections can be read from the file again, so
  // they may be replaced without asking.
  const unsaved = useValue(flow.unsaved);
  const isSaving = useValue(flow.saving);
  // Keeps the page from being dismissed while a save runs.
  useDismissal({ allowed: !isSaving });
  // A running save counts as unsaved too, whatever `unsaved` says in the meantime.
  useUnsaved(unsaved !== 'no' || isSaving, {
    title: 'প্রশ্নগুলো সেভ না করেই বের হবেন?',
    text: `Word ফাইলের ${bn(questions.length)} টি প্রশ্ন এখনো প্রশ্নব্যাংকে যায়নি। এখন বের হলে যা ঠিক করেছেন তা হারিয়ে যাবে।`,
  });
  /** Asks before unsaved questions are replaced by those of another file. */
  const mayReplace = async () =>
    unsaved !== 'mended' ||
    confirm(page, {
      title: 'ঠিক করা প্রশ্নগুলো বাদ যাবে?',
      text: `এই ${bn(questions.length)} টি প্রশ্নের জায়গায় নতুন তালিকা আসবে। এগুলোতে যা ঠিক করেছেন তা হারিয়ে যাবে।`,
      no: 'থাকুক',
      yes: 'বাদ দিয়ে পড়ুন',
      danger: true,
    });
  const pick = async () => {
    const file = await pickFile('.docx');
    // The person picks first and is asked afterwards, so cancelling the picker brings up no
    // question, and refusing leaves the present list as it is. The content is passed as a
    // function, so that turning it into base64 is left to the flow and does not begin before the
    // answer.
    if (file && (await mayReplace())) await flow.take(file.name, () => inBase64(file));
  };
  // Reading the same file again replaces the list just as another file does, so it asks the same
  // question first.
  const readAgain = async () => {
    if (await mayReplace()) await flow.readAgain();
  };
  // The large spinner is for the first reading, while there is nothing to show. When questions are
  // already there, they stay in view during further work. The result does not depend on the list
  // and can stand without it.
  return (
    <Column background="surface" border="gold-line" radius={14} padding={14} gap={14}>
      <Row gap={10}>
        <Icon of={FileText} size={24} color="blue" />
        <Text heading={2} grow>
          Word ফাইল (.docx) থেকে প্রশ্ন
        </Text>
      </Row>
      <Text note>{NOTE}</Text>
      <SampleGuide />
      <Row gap={12}>
        <Button fit icon={<Upload size={20} />} disabled={busy} onPress={() => void pick()}>
          {file ? 'অন্য ফাইল' : 'ফাইল বাছুন'}
        </Button>
        {file && (
          <Text size={14} lines={1} grow>
            {file.name}
          </Text>
        )}
      </Row>
      <Patterns flow={flow} state={state} onRead={() => void readAgain()} />
      {busy && questions.length === 0 && (
        <Row justify="center" padding={12}>
          <Spinner color="primary" />
        </Row>
      )}
      {warnings.map((warning, at) => (
        // biome-ignore lint/suspicious/noArrayIndexKey: two of them may read alike, and none moves
        <Banner key={at} text={warning} />
      ))}
      {questions.length > 0 && (
        <Review flow={flow} state={state} subjects={subjects} exams={exams.value ?? []} />
      )}
      {result && <Result of={result} />}
    </Column>
  );
}

/** The bank's subjects with their topics; none until they have come. */
function useSubjects(): readonly Subject[] {
  const { state } = useLoad(Taxonomy.load, []);
  const failure = state.is === 'failed' ? errorMessage(state.failure) : null;
  // Depends on the message and not on the load state, so that drawing the card again does not
  // repeat the snack for the same failure.
  useEffect(() => {
    if (failure !== null) showSnack(`বিষয়/অধ্যায়ের তালিকা আনা গেল না — ${failure}`);
  }, [failure]);
  // A failed load gives an empty list as well. The review still works then, since a new subject
  // and topic can be typed while no subject is chosen.
  return state.is === 'loaded' ? state.value : [];
}

const NOTE =
  'ফাইল দিলে প্রশ্ন-অপশন-উত্তর-ব্যাখ্যা নিজে থেকেই আলাদা হয়ে যাবে। ব্যাখ্যার প্যারা/লাইনের সাজ ও গাণিতিক সূত্র (ভগ্নাংশ, sub/superscript) ডকুমেন্টে যেমন আছে তেমনই থাকবে। সংরক্ষণের আগে নিচে প্রিভিউ দেখে নিন।';

const PATTERN_NOTE =
  'ফাইলে যে শব্দ দিয়ে প্রশ্ন/উত্তর/ব্যাখ্যা শুরু হয়। একাধিক হলে | দিয়ে আলাদা করুন। অপশনের A. B. C. D. (বা ক. খ. গ. ঘ., ১. ২. ৩. ৪.) নিজে থেকেই ধরা পড়ে — Word-এর অটো-নাম্বার হলেও।';

/**
 * Each `part` is both the key read from `pattern` and the key of the patch for `setPattern`. `as
 * const` keeps them as literal types, so a misspelt part fails to compile. The hints show the form
 * that is expected, with alternatives parted by a bar.
 */
const PATTERN_FIELDS = [
  { part: 'question', label: 'প্রশ্ন শুরুর শব্দ', hint: 'Question|প্রশ্ন' },
  { part: 'answer', label: 'উত্তরের শব্দ', hint: 'Correct Answer|সঠিক উত্তর' },
  { part: 'explanation', label: 'ব্যাখ্যার শব্দ', hint: 'ব্যাখ্যা|Explanation' },
] as const;

interface PartProps {
  flow: WordImport;
  state: ImportState;
}

/**
 * Typing hands the text to `setPattern` at once, for example `{ answer: text }`. The button calls
 * `onRead`, which may ask before corrected questions are lost; it needs a file and no other work
 * under way.
 */
function Patterns({
  flow,
  state: { pattern, file, busy },
  onRead,
}: PartProps & { onRead: () => void }) {
  return (
    <Fold title="MCQ প্যাটার্ন (ফাইলের ছাঁচ আলাদা হলে)">
      <Column gap={12}>
        <Text note>{PATTERN_NOTE}</Text>
        {PATTERN_FIELDS.map(({ part, label, hint }) => (
          <TextField
            key={part}
            small
            label={label}
            hint={hint}
            value={pattern[part]}
            onChange={(text) => flow.setPattern({ [part]: text })}
          />
        ))}
        <Button
          kind="outlined"
          icon={<RefreshCw size={18} />}
          disabled={busy || !file}
          onPress={onRead}
        >
          আবার পড়ুন
        </Button>
      </Column>
    </Fold>
  );
}

/**
 * Shown in the review when at least one question is known to the bank.
 */
const CHANGES_OLD =
  'একই প্রশ্ন ব্যাংকে থাকলে নতুন তৈরি হবে না — **পুরনো প্রশ্নটাই বদলে যাবে** (অন্য যে পরীক্ষায় আছে সেখানেও বদল দেখাবে)। না চাইলে ঐ প্রশ্নের টিক তুলে দিন।';

interface ReviewProps extends PartProps {
  subjects: readonly Subject[];
  exams: readonly RecordMap[];
}

/** The questions that were found, and all that is settled before they are saved. */
function Review({ flow, state, subjects, exams }: ReviewProps) {
  const page = usePage();
  // `round` is the key of the previews below: when it changes, React builds them anew and drops
  // any state they held for the former questions.
  const { questions, known, hints, stats, busy, where, round } = state;

  // Lets the person choose the bank's topic for one hint. The sheet starts at the subject of the
  // hint, or else at the common one: with `hint.subjectId` null and `where.subjectId` 3 it starts
  // at 3. Closing it without a choice leaves the hint as it was.
  const map = async (hint: TopicHint) => {
    const topic = await page.sheet<PickedTopic>(
      (close) => (
        <TopicSheet
          flow={flow}
          hint={hint}
          subjects={subjects}
          subjectId={hint.subjectId ?? where.subjectId}
          onPick={close}
        />
      ),
      { maxHeight: 1 },
    );
    if (topic) flow.map(hint, topic);
  };
  // Asks once for a subject, starting at the common one, and hands it to `createMissing`. Without
  // a choice nothing is created.
  const create = async () => {
    const subject = await page.sheet<PickedSubject>(
      (close) => <SubjectSheet subjects={subjects} subjectId={where.subjectId} onPick={close} />,
      { maxHeight: 1 },
    );
    if (subject) await flow.createMissing(subject);
  };

  // The save button has no press handler of its own. It is a submit button and must stay inside
  // this form, whose `onSubmit` starts the save.
  return (
    <Form onSubmit={() => flow.save()}>
      <Column gap={8}>
        <Row gap={8} wrap>
          <Pill color="teal" background="teal-wash">
            {bn(questions.length)} টি প্রশ্ন পাওয়া গেছে
          </Pill>
          {known > 0 && (
            <Pill color="marked" background="gold-wash">
              {bn(known)} টি ব্যাংকে আগে থেকেই আছে
            </Pill>
          )}
        </Row>
        {stats && (
          <Text note>
            ফাইলে {bn(stats.paragraphs ?? 0)} টি প্যারা পড়া হয়েছে (
            {stats.mode === 'header' ? 'প্রশ্ন-শিরোনাম' : 'উত্তর-চিহ্ন'} ধরে ভাগ করা)
          </Text>
        )}
      </Column>
      {known > 0 && <Banner text={CHANGES_OLD} />}
      {hints.length > 0 && <HintPanel hints={hints} busy={busy} onMap={map} onCreate={create} />}
      <QuestionPreviews
        key={round}
        questions={questions}
        hints={hints}
        onChange={(question, part) => flow.change(question, part)}
      />
      <Divider />
      <WhereHead flow={flow} hasHints={hints.length > 0} />
      <DestinationFields flow={flow} state={state} subjects={subjects} exams={exams} />
      <SaveButton flow={flow} busy={busy} />
    </Form>
  );
}

function WhereHead({ flow, hasHints }: { flow: WordImport; hasHints: boolean }) {
  // Says whom the fields below concern, and only where the file gave hints. At 0 the note tells
  // that all questions have a topic of their own; at 3 it tells that the destination is for those
  // without one.
  const unplaced = useValue(flow.unplaced);
  return (
    <Row gap={8} align="baseline">
      <Text heading={3} whole>
        কোথায় যাবে
      </Text>
      {hasHints && (
        <Text note lines={1} grow>
          {unplaced === 0 ? '(সব প্রশ্নের নিজস্ব অধ্যায় বসে গেছে)' : '(যাদের নিজস্ব অধ্যায় নেই, শুধু তারা)'}
        </Text>
      )}
    </Row>
  );
}

function SaveButton({ flow, busy }: { flow: WordImport; busy: boolean }) {
  // The number of questions to be saved, which can differ from the number found that the review
  // shows at its head.
  const wanted = useValue(flow.wanted);
  return (
    <div className="import-save">
      <Button submit icon={<Save size={20} />} busy={busy}>
        {bn(wanted)} টি প্রশ্ন সংরক্ষণ করুন
      </Button>
    </div>
  );
}

/**
 * Shows a text as a highlighted note, both for the warnings of a reading and for the notice about
 * known questions.
 */
function Banner({ text }: { text: string }) {
  return (
    <NoteBox>
      <RichBody text={text} size={13.5} height={1.65} color="marked" />
    </NoteBox>
  );
}

/** The result of the last save. */
function Result({ of: result }: { of: JsonMap }) {
  // A count that the reply lacks, or that is not a number, is shown as zero.
  const count = (key: string) => bn(asInt(result[key]) ?? 0);
  return (
    <ImportResult of={result} data-key="import-result">
      <Text size={15} weight={700}>
        সংরক্ষণ হয়েছে
      </Text>
      <Text size={14}>
        নতুন: {count('created')} • আপডেট: {count('updated')} • বাদ: {count('skipped')} • পরীক্ষায় যুক্ত:{' '}
        {count('attached')}
      </Text>
      <ImportErrors of={result} />
    </ImportResult>
  );
}
