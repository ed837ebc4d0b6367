/*
 * Lets administrators list, create, edit, publish, restrict and delete exams by changing the
 * shared world directly. A handler that concerns one exam finds it by the path's id, and most of
 * those that take input read the body through the sent… helpers before they write, then answer
 * with the exam as it now stands. Parts and times hang together: timed parts set the length of a
 * new exam, and a later change of length passes through partsWithin. Deleting is held back by
 * papers, so the delete preview and the deletion count them with the same function.
 */
import { bn } from '../../src/util/digits';
import { namedParts, syllabusPartReply } from '../courses/syllabus_desk';
import { sendNotice } from '../home/notices';
import { MINUTE, momentLabel, spanLabel } from '../labels';
import { sentMoment } from '../moments';
import { dropQuestion } from '../questions/question_desk';
import { questionReply } from '../questions/question_reply';
import { refuse, refuseField } from '../refusal';
import { type Asked, adminFamily, body } from '../request';
import type { World } from '../world';
import { modeOf, writtenPartOf } from '../written/written_parts';
import { dropExam, questionsOnlyIn } from './drop_exam';
import { examRecord } from './exam_record';
import { keepOwnParts, sentMobiles, sentParts, sentSettings } from './exam_settings';
import { sentTimes } from './exam_times';
import { addExam, type Exam, examById, questionsOf } from './exams';
import { detach, partsWithin } from './paper';

/** Exams, as administrators make, change, publish and share them. */
export const examDesk = adminFamily();

const examOf = (c: Asked) => examById(c.var.world, c.req.param('id'));

/** The newest first. */
examDesk.get('/exams', (c) => {
  const { world } = c.var;
  // Whatever non-empty text `written` carries switches the filter on, even "0". An empty value
  // counts as absent.
  const exams = c.req.query('written')
    ? world.exams.filter((exam) => modeOf(world, exam) !== 'MCQ')
    : world.exams;
  // toReversed makes a new array, so the world's list keeps the order in which exams were stored.
  return c.json(exams.toReversed().map((exam) => examRecord(world, exam)));
});

examDesk.post('/exams/create', async (c) => {
  const { world } = c.var;
  const sent = await body(c);
  // Both parsing and the two refusals come before addExam, so a form refused here leaves no
  // half-made exam behind.
  const settings = sentSettings(world, sent);
  if (!settings.title) refuseField('title', 'পরীক্ষার নাম দিন।');
  if (!settings.trackId) refuseField('track_id', 'ট্র্যাক বাছুন।');
  const isDraft = sent.draft === true;
  // A draft wins over is_live: sent with both flags true, the exam is stored as a draft, gets no
  // times below and is not announced.
  const isLive = !isDraft && sent.is_live === true;
  const parts = sentParts(world, sent);
  // A part without a length counts as 0. Parts of 30 and 20 minutes make 50, which replaces the
  // length in the settings because it is spread after them. With a sum of 0 nothing is spread and
  // the settings' own length stays.
  const sections = parts.reduce((sum, { durationMins = 0 }) => sum + durationMins, 0);
  const exam = addExam(world, {
    ...settings,
    parts,
    ...(sections > 0 && { durationMins: sections }),
    isDraft,
    isLive,
    ...(!isDraft && (isLive ? liveWindow(sent) : sentTimes(sent, world.now()))),
  });
  keepOwnParts(world, exam);
  // Reads the stored start and end, so it has to follow addExam.
  if (isLive) announce(world, exam);
  const count = bn(exam.questionIds.length);
  const message = isDraft
    ? 'খসড়া সংরক্ষণ হয়েছে — প্রকাশ করলে শিক্ষার্থীরা দেখবেন।'
    : `পরীক্ষা তৈরি হয়েছে (${count}টি প্রশ্ন)।`;
  return c.json({ message, ...examRecord(world, exam) });
});

/** All sit a live quiz in the minutes after its start. */
function liveWindow(sent: Record<string, unknown>): Pick<Exam, 'startsAt' | 'endsAt'> {
  // Refusing does not return, so from here on startsAt is a moment.
  const startsAt =
    sentMoment(sent, 'scheduled_at') ?? refuseField('scheduled_at', 'লাইভ কুইজের শুরুর সময় নির্বাচন করুন');
  const minutes = sent.live_window_mins;
  // A number sent as text is refused as well, and so is a window under one minute. A fraction such
  // as 1.5 passes.
  if (typeof minutes !== 'number' || minutes < 1) {
    refuseField('live_window_mins', 'কত মিনিট খোলা থাকবে, লিখুন।');
  }
  // Opening at 10:00 with 30 minutes gives an end of 10:30.
  return { startsAt, endsAt: startsAt + minutes * MINUTE };
}

const announce = (world: World, { title, startsAt, endsAt }: Exam) =>
  sendNotice(world, {
    title: `লাইভ কুইজ: ${title}`,
    body: `শুরু ${momentLabel(startsAt)}। ${spanLabel(endsAt - startsAt)} খোলা থাকবে।`,
    type: 'LIVE_QUIZ',
  });

examDesk.put('/exams/:id', async (c) => {
  const { world } = c.var;
  const exam = examOf(c);
  const sent = await body(c);
  const settings = sentSettings(world, sent);
  // An end can change alone, but a draft without a day has nothing that it could end.
  const isTimed = sent.exam_date != null || (sent.end_date !== undefined && exam.startsAt !== 0);
  // Hands over the exam's present start where creating and publishing hand over the current time.
  // Without new times this is false, which Object.assign skips, so the old window stays.
  const times = isTimed && sentTimes(sent, exam.startsAt);
  const { durationMins = exam.durationMins } = settings;
  // The arguments are worked out before anything is written, so partsWithin still sees the exam as
  // it was, next to the length it is about to have.
  Object.assign(exam, settings, times, { parts: partsWithin(exam, durationMins) });
  // Comes after the assignment so that it works on the new settings and parts.
  keepOwnParts(world, exam);
  return c.json(examRecord(world, exam));
});

examDesk.get('/exams/:id/preview', (c) => {
  const { world } = c.var;
  const exam = examOf(c);
  // Each ticked question is worth one mark, so 40 questions make a total of 40. With no questions
  // the written part's total stands in, and 0 if there is no such part either.
  const event = {
    ...examRecord(world, exam),
    course_syllabus_parts: partsOfCourse(world, exam.courseId),
    total_marks: exam.questionIds.length || (writtenPartOf(world, exam)?.totalMarks ?? 0),
    result_label: exam.resultAt === null ? null : momentLabel(exam.resultAt),
  };
  // These three are sent twice, inside the event and beside it, so a change to one must reach both
  // places.
  const { mode, written_questions_count, course_syllabus_parts } = event;
  return c.json({
    event,
    items: questionsOf(world, exam).map((question, at) => ({
      ...questionReply(world, question),
      index: at + 1,
    })),
    course_syllabus_parts,
    mode,
    written_questions_count,
  });
});

const partsOfCourse = (world: World, courseId: number | null) =>
  namedParts(world, courseId).map((part) => syllabusPartReply(world, part));

/** Opens a draft now, or on the day that was sent. */
examDesk.post('/exams/:id/publish', async (c) => {
  const { world } = c.var;
  const exam = examOf(c);
  const sent = await body(c);
  // sentTimes runs before Object.assign, so refused times leave the exam a draft.
  if (exam.isDraft) Object.assign(exam, sentTimes(sent, world.now()), { isDraft: false });
  // Published twice it stays as it is, so nobody may think that it opens or closes when they said.
  else if (sent.exam_date != null || sent.end_date != null) {
    refuse(409, 'পরীক্ষাটি আগেই প্রকাশ হয়েছে — সময় বদলাতে নিচের সেটিংস ব্যবহার করুন।');
  }
  return c.json(examRecord(world, exam));
});

examDesk.post('/exams/:id/visibility', async (c) => {
  const exam = examOf(c);
  // Anything but a literal true hides the exam, including a body that leaves the field out.
  exam.isVisible = (await body(c)).is_visible === true;
  return c.json({ is_visible: exam.isVisible });
});

examDesk.post('/exams/:id/access', async (c) => {
  const exam = examOf(c);
  const sent = await body(c);
  const modes = ['REGISTERED', 'PUBLIC', 'PRESET'] as const;
  // Comparing against the fixed list also narrows the type. An unknown mode is refused before the
  // exam is touched.
  exam.accessMode =
    modes.find((mode) => mode === sent.access_mode) ??
    refuseField('access_mode', 'কারা পরীক্ষা দিতে পারবে, বাছুন।');
  // The list waits for the day when only its numbers may enter again.
  if (sent.preset_mobiles !== undefined) exam.presetMobiles = sentMobiles(sent.preset_mobiles);
  return c.json({ access_mode: exam.accessMode, preset_mobiles: exam.presetMobiles });
});

examDesk.get('/exams/:id/delete-preview', (c) => {
  const { world } = c.var;
  const exam = examOf(c);
  // Splits the exam's questions in two: of 40 questions, 35 found nowhere else are deletable and 5
  // are shared. Bookmarks are counted for the deletable ones alone, as the shared ones would
  // remain.
  const own = questionsOnlyIn(world, exam);
  return c.json({
    attempts: papersIn(world, exam),
    questions_deletable: own.length,
    questions_shared: exam.questionIds.length - own.length,
    bookmarks_affected: world.bookmarks.filter(({ questionId }) => own.includes(questionId)).length,
  });
});

/**
 * Counts records, not people: an attempt and a script by the same person make 2. Attempts still
 * open count too, so they also block deletion.
 */
const papersIn = (world: World, { id }: Exam): number =>
  [...world.attempts, ...world.scripts].filter(({ examId }) => examId === id).length;

examDesk.delete('/exams/:id', (c) => {
  const { world } = c.var;
  const exam = examOf(c);
  const papers = papersIn(world, exam);
  if (papers > 0) refuse(409, `এই পরীক্ষায় ${bn(papers)}টি খাতা আছে — মোছা যাবে না।`);
  // Gathered while the exam is still in the world, because dropExam comes next. Without
  // with_questions=1 the questions are left in place.
  const questions = c.req.query('with_questions') === '1' ? questionsOnlyIn(world, exam) : [];
  dropExam(world, exam);
  for (const id of questions) dropQuestion(world, id);
  const message =
    questions.length > 0
      ? `পরীক্ষা ও ${bn(questions.length)}টি প্রশ্ন মুছে ফেলা হয়েছে`
      : 'পরীক্ষা মুছে ফেলা হয়েছে';
  return c.json({ message });
});

examDesk.delete('/exams/:id/questions/:questionId', (c) => {
  const exam = examOf(c);
  // A falsy result means there was nothing to take out, which becomes a 404. An id that is not a
  // number turns into NaN and equals no question's id.
  if (!detach(exam, Number(c.req.param('questionId')))) {
    refuse(404, 'প্রশ্নটি এই পরীক্ষায় আর নেই।');
  }
  return c.json({ questions_count: exam.questionIds.length });
});
