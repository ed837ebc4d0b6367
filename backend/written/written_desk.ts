import { checkingOf } from '../checking/checkings';
import { examById } from '../exams/exams';
import { adminFamily, body } from '../request';
import { paperDesk } from './desk/paper_desk';
import { questionDesk } from './desk/question_desk';
import { setupRecord } from './desk/setup_record';
import { type ExamMode, partToSetUp } from './written_parts';

/** Written exams, as administrators set them up and have them checked. */
export const writtenDesk = adminFamily();

writtenDesk.route('/', questionDesk);
writtenDesk.route('/', paperDesk);

writtenDesk.get('/written/:id', (c) =>
  c.json(setupRecord(c, examById(c.var.world, c.req.param('id')))),
);

const MODES: readonly unknown[] = ['MCQ', 'WRITTEN', 'MIXED'] satisfies ExamMode[];

writtenDesk.put('/written/:id', async (c) => {
  const { world } = c.var;
  const sent = await body(c);
  const exam = examById(world, c.req.param('id'));
  const part = partToSetUp(world, exam);
  if (MODES.includes(sent.mode)) part.mode = sent.mode as ExamMode;
  if (typeof sent.upload_grace_mins === 'number') part.graceMins = sent.upload_grace_mins;
  if (typeof sent.written_max_pages === 'number') part.generalMaxPages = sent.written_max_pages;
  if (typeof sent.written_personal_clock === 'boolean') {
    part.personalClock = sent.written_personal_clock;
  }
  if (typeof sent.written_auto_publish === 'boolean') {
    checkingOf(world, exam, part).publishesAtOnce = sent.written_auto_publish;
  }
  return c.json(setupRecord(c, exam));
});
