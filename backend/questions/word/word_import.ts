/*
 * Serves the import of questions from Word files in two steps. The preview reads the file, splits
 * it and compares the result with the bank without saving anything; the commit takes the questions
 * back from the client and hands them to saveQuestions. No state is kept between the two, so the
 * commit relies wholly on what its body says. A separate family serves a sample file.
 */
import {
  DocxReadException,
  readDocxParagraphs,
} from '../../../src/admin/written/questions/word/docx/docx_paragraphs';
import { bn } from '../../../src/util/digits';
import { asMap } from '../../../src/util/parse';
import { searchNorm } from '../../../src/util/search';
import { examById } from '../../exams/exams';
import { refuse } from '../../refusal';
import { adminFamily, body, family, text } from '../../request';
import type { World } from '../../world';
import { type Question, questionsByStem, topicOf } from '../questions';
import { topicReply } from '../taxonomy';
import { sampleFile } from './sample';
import { saveQuestions } from './save_questions';
import { splitQuestions, type WrittenDown } from './split';

/** Questions out of Word files: first shown, then, put right, kept. */
export const wordImport = adminFamily();

wordImport.post('/questions/docx/preview', async (c) => {
  const { world } = c.var;
  const { data, pattern } = await body(c);
  // Buffer.from skips characters that aren't base64 instead of throwing, so bad data only shows
  // when the file is read.
  const paragraphs = paragraphsOf(Buffer.from(text(data), 'base64'));
  const { question, answer, explanation } = asMap(pattern);
  const { mode, questions } = splitQuestions(paragraphs, {
    question: text(question),
    answer: text(answer),
    explanation: text(explanation),
  });
  // Lookups must go through searchNorm, as the one below does; a raw stem could miss its question.
  const known = questionsByStem(world);
  const images = paragraphs.filter(({ hasImage }) => hasImage).length;
  return c.json({
    questions: questions.map(({ topic, ...question }) => ({
      ...question,
      topic_hint: topic,
      existing: existingReply(world, known.get(searchNorm(question.stem))),
    })),
    topic_hints: topicHints(world, questions),
    warnings: images > 0 ? [`ফাইলে **${bn(images)} টি ছবি** আছে — ছবি আনা যায় না।`] : [],
    stats: { paragraphs: paragraphs.length, mode },
  });
});

wordImport.post('/questions/docx/commit', async (c) => {
  const { world } = c.var;
  const sent = await body(c);
  // Only a key that is left out means no exam; any other value, null included, is looked up.
  const exam = sent.exam_event_id === undefined ? null : examById(world, sent.exam_event_id);
  return c.json(saveQuestions(world, sent, exam));
});

function paragraphsOf(file: Uint8Array) {
  try {
    return readDocxParagraphs(file);
  } catch (e) {
    // Only the reader's own exception becomes a 422 with its message; other errors go on as they
    // are.
    if (e instanceof DocxReadException) refuse(422, e.message);
    throw e;
  }
}

const existingReply = (world: World, question: Question | undefined) =>
  question ? { id: question.id, topic: topicOf(world, question)?.name ?? null } : null;

/** The headings of a file, each with the topic of the bank that has its name, where only one does. */
function topicHints(world: World, questions: WrittenDown[]) {
  // Questions without a heading add nothing, and the set keeps the headings in file order.
  const headings = new Set(questions.flatMap(({ topic }) => topic ?? []));
  return [...headings].map((hint) => {
    const found = world.topics.filter(({ name }) => searchNorm(name) === searchNorm(hint));
    // With two topics of the same name, say in two subjects, none is chosen and the ids stay null.
    const [topic] = found.length === 1 ? found : [];
    return {
      hint,
      name: hint,
      count: questions.filter((question) => question.topic === hint).length,
      topic_id: topic?.id ?? null,
      topic: topic?.name ?? null,
      subject_id: topic ? topicReply(world, topic).subject_id : null,
      subject: topic?.subject ?? null,
    };
  });
}

/** Anybody may fetch it: the browser does, which does not know who is signed in. */
export const wordSample = family();

wordSample.get('/docx-sample', async (c) => {
  c.header(
    'Content-Type',
    'application/vnd.openxmlformats-officedocument.wordprocessingml.document',
  );
  // Makes the browser save the file under this name rather than open it.
  c.header('Content-Disposition', 'attachment; filename="question-sample.docx"');
  return c.body(await sampleFile());
});
