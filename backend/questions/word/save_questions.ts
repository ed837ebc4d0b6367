import { bn } from '../../../src/util/digits';
import { asList, asMap, isMap, type JsonMap } from '../../../src/util/parse';
import { searchNorm } from '../../../src/util/search';
import { cutText } from '../../../src/util/text';
import { attach } from '../../exams/exam_desk';
import type { Exam } from '../../exams/exams';
import { add, recordById } from '../../records';
import { refuse } from '../../refusal';
import { text } from '../../request';
import type { World } from '../../world';
import { type Question, questionsByStem, type Topic } from '../questions';
import { topicNamed } from '../taxonomy';

const LEVELS = ['EASY', 'MEDIUM', 'HARD'] as const;

/** Keeps what can be kept, and tells of every other question why not. */
export function saveQuestions(world: World, sent: JsonMap, exam: Exam | null) {
  const questions = asList(sent.questions).filter(isMap);
  if (questions.length === 0) refuse(422, 'অন্তত একটি প্রশ্ন বাছুন।');
  const common = commonOf(sent);
  const elsewhere = elsewhereOf(world, sent);
  const known = questionsByStem(world);
  const done = { created: 0, updated: 0, skipped: 0, attached: 0, errors: [] as string[] };
  for (const [at, question] of questions.entries()) {
    const read = readQuestion(question);
    const topic = typeof read === 'string' ? null : topicFor(world, question, elsewhere);
    if (typeof read === 'string' || !topic) {
      const why = typeof read === 'string' ? read : 'অধ্যায় ঠিক করা নেই';
      done.errors.push(`${bn(at + 1)} নম্বর প্রশ্ন${excerpt(question)}: ${why}`);
      done.skipped += 1;
      continue;
    }
    const old = known.get(searchNorm(read.stem));
    const record =
      old ?? add<Question>(world.questions, { ...read, topicId: topic.id, options: [] });
    Object.assign(record, common, read, { topicId: topic.id });
    // Who has answered it chose an option by its id.
    record.options = read.options.map((option, place) => ({
      ...option,
      id: record.id * 10 + place + 1,
    }));
    known.set(searchNorm(read.stem), record);
    done[old ? 'updated' : 'created'] += 1;
    if (exam && attach(world, exam, record)) done.attached += 1;
  }
  return done;
}

function commonOf(sent: JsonMap): Pick<Question, 'difficulty' | 'sourceExam' | 'sourceYear'> {
  const source = text(sent.source_exam).trim();
  return {
    difficulty: LEVELS.find((level) => level === sent.difficulty) ?? 'MEDIUM',
    ...(source && { sourceExam: source }),
    ...(typeof sent.source_year === 'number' && { sourceYear: sent.source_year }),
  };
}

/** Where questions without a topic of their own go. A new topic is made when the first one does. */
function elsewhereOf(world: World, sent: JsonMap): () => Topic | null {
  const [subject, name] = [text(sent.subject).trim(), text(sent.topic).trim()];
  if (sent.topic_id !== undefined) {
    const topic = recordById(world.topics, sent.topic_id, 'অধ্যায়টি পাওয়া যায়নি।');
    return () => topic;
  }
  return () => (subject && name ? topicNamed(world, subject, name) : null);
}

const topicFor = (world: World, { topic_id }: JsonMap, elsewhere: () => Topic | null) =>
  topic_id === undefined
    ? elsewhere()
    : (world.topics.find((topic) => topic.id === topic_id) ?? null);

/** The question, or what is wrong with it. */
function readQuestion(sent: JsonMap) {
  const stem = text(sent.stem).trim();
  const options = asList(sent.options).map((option, place) => ({
    id: 0,
    text: text(option).trim(),
    isCorrect: place === sent.correct,
  }));
  const filled = options.filter((option) => option.text);
  if (!stem) return 'প্রশ্ন লেখা নেই';
  if (filled.length < 2) return 'অন্তত দুটি অপশন লাগবে';
  if (!filled.some(({ isCorrect }) => isCorrect)) return 'সঠিক উত্তর ঠিক করা নেই';
  return { stem, options: filled, explanation: text(sent.explanation).trim() };
}

function excerpt(question: JsonMap): string {
  const stem = text(asMap(question).stem).trim();
  if (!stem) return '';
  const short = cutText(stem, 40);
  return ` ("${short}${short === stem ? '' : '…'}")`;
}
