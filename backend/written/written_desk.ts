/*
 * Gathers the administrators' routes for written exams and handles the exam's settings itself. The
 * desks for questions, paper, checkers, results and scripts are mounted into one family, beside a
 * GET and a PUT for the setup. The PUT writes the sent settings into the part and its checking,
 * lets publishDue act on them, and answers with the same record as the GET.
 */
import { deskOf } from '../checking/pieces';
import { publishDue } from '../checking/publishing';
import { examById } from '../exams/exams';
import { sentMoment } from '../moments';
import { adminFamily, body } from '../request';
import { checkerDesk } from './desk/checker_desk';
import { paperDesk } from './desk/paper_desk';
import { questionDesk } from './desk/question_desk';
import { resultDesk } from './desk/result_desk';
import { scriptDesk } from './desk/script_desk';
import { setupRecord } from './desk/setup_record';
import { type ExamMode, partToSetUp } from './written_parts';

/** Written exams, as administrators set them up and have them checked. */
export const writtenDesk = adminFamily();

// Mounting at the root adds no prefix, so each desk spells out its own paths in full.
writtenDesk.route('/', questionDesk);
writtenDesk.route('/', paperDesk);
writtenDesk.route('/', checkerDesk);
writtenDesk.route('/', resultDesk);
writtenDesk.route('/', scriptDesk);

writtenDesk.get('/written/:id', (c) =>
  c.json(setupRecord(c, examById(c.var.world, c.req.param('id')))),
);

/**
 * Typed as unknown so that includes accepts whatever was sent, while satisfies still rejects a
 * misspelt mode in this list.
 */
const MODES: readonly unknown[] = ['MCQ', 'WRITTEN', 'MIXED'] satisfies ExamMode[];

/** Only what is named changes; a null takes a deadline away. */
writtenDesk.put('/written/:id', async (c) => {
  const { world } = c.var;
  // Awaited before the exam and part are looked up, so no other request comes between finding them
  // and changing them.
  const sent = await body(c);
  const exam = examById(world, c.req.param('id'));
  // partToSetUp adds a part where the exam has none, so even an empty PUT leaves one behind,
  // switched off.
  const desk = deskOf(world, exam, partToSetUp(world, exam));
  const { part, checking } = desk;
  // An unknown mode is passed over without a refusal, and the old one stays.
  if (MODES.includes(sent.mode)) part.mode = sent.mode as ExamMode;
  if (typeof sent.upload_grace_mins === 'number') part.graceMins = sent.upload_grace_mins;
  if (typeof sent.written_max_pages === 'number') part.maxPages = sent.written_max_pages;
  // Asking with "in" tells a deadline that was left out, which stays, from one sent as null.
  if ('upload_deadline' in sent) part.uploadDeadline = sentMoment(sent, 'upload_deadline');
  if ('checking_deadline' in sent) part.checkingDeadline = sentMoment(sent, 'checking_deadline');
  if (typeof sent.written_personal_clock === 'boolean') {
    part.personalClock = sent.written_personal_clock;
  }
  if (typeof sent.written_auto_publish === 'boolean') {
    checking.publishesAtOnce = sent.written_auto_publish;
  }
  if (sent.written_publish_when !== undefined) {
    // Any value but "OVER" turns this off; leaving the field out keeps it.
    checking.publishesAfterAll = sent.written_publish_when === 'OVER';
  }
  // What was marked under another rule is seen, too.
  publishDue(world, desk);
  return c.json(setupRecord(c, exam));
});
