/*
 * Takes in and removes the files of an exam's question paper and answer key. An upload is checked
 * for presence, type and size, its bytes go to `keptFiles`, and a record in `paperFiles` points to
 * them by `fileId`. Both routes answer with the exam's whole setup record, built after the change,
 * so the caller needs no second request.
 */
import { fileType } from '../../../src/util/file_type';
import { examById } from '../../exams/exams';
import { add, drop, recordById } from '../../records';
import { refuse } from '../../refusal';
import { adminFamily } from '../../request';
import { keepFile } from '../kept_files';
import { type PaperFile, partToSetUp, WHOLE_PAPER } from '../written_parts';
import { addQuestions } from './asked_questions';
import { setupRecord } from './setup_record';

/** The files of an exam's question paper, and of its answer key. */
export const paperDesk = adminFamily();

const MB = 1024 * 1024;

paperDesk.post('/written/:id/paper', async (c) => {
  const { world } = c.var;
  const exam = examById(world, c.req.param('id'));
  const { file, role } = await c.req.parseBody();
  if (!(file instanceof File)) refuse(422, 'ফাইলটি আসেনি।');
  const type = fileType(file.name) ?? '';
  const isPdf = type === 'application/pdf';
  if (!isPdf && !type.startsWith('image/')) refuse(422, 'শুধু PDF বা ছবি দেওয়া যায়।');
  // A file of exactly the limit still passes. 10 MB is fine for a PDF and too much for an image.
  if (file.size > (isPdf ? 15 : 8) * MB) refuse(422, 'ফাইলটি অনেক বড় — ছবি সর্বোচ্চ ৮MB, PDF ১৫MB।');
  const bytes = new Uint8Array(await file.arrayBuffer());
  add<PaperFile>(world.paperFiles, {
    examId: exam.id,
    role: role === 'ANSWER' ? 'ANSWER' : 'PAPER',
    kind: isPdf ? 'pdf' : 'image',
    name: file.name,
    fileId: keepFile(world, type, bytes).id,
  });
  // All questions stand in the paper: its script gets one total.
  if (role !== 'ANSWER' && partToSetUp(world, exam).questions.length === 0) {
    // Runs only while the exam has no question, so a second file of the paper adds no second
    // total.
    addQuestions(world, exam, [{ prompt: WHOLE_PAPER, marks: 100, wordTarget: null, maxPages: 4 }]);
  }
  return c.json(setupRecord(c, exam));
});

paperDesk.delete('/written/paper/:id', (c) => {
  const { world } = c.var;
  const file = recordById(world.paperFiles, c.req.param('id'), 'ফাইলটি আর নেই।');
  // Record and bytes go together; the questions stay, even when the last file is gone.
  drop(world.paperFiles, ({ id }) => id === file.id);
  drop(world.keptFiles, ({ id }) => id === file.fileId);
  return c.json(setupRecord(c, examById(world, file.examId)));
});
