/*
 * Answers a student's requests about written exams: the list, one exam, starting, sending and
 * removing photos, handing in, and the result. A route that names an exam first passes through
 * asked, which refuses the request or yields the world, exam, part and person. Changes go through
 * openScript, startScript or their neighbours into the world, and the replies then read the world
 * afresh.
 */
import { publishedExam } from '../exams/exams';
import { refuse } from '../refusal';
import { type Asked, family, signedIn } from '../request';
import {
  addPage,
  handInScript,
  isOpen,
  lockedReason,
  openScript,
  removePage,
  scriptOf,
  startScript,
} from './scripts';
import { writtenPartOf } from './written_parts';
import { resultReply, writtenReply, writtenRow } from './written_reply';

/** Written exams, as students take them. */
export const studentWritten = family();

/** Who asks, and the written exam that the path names. */
function asked(c: Asked) {
  const person = signedIn(c);
  const { world } = c.var;
  const exam = publishedExam(world, c.req.param('id'));
  // refuse does not return, so it can stand as the fallback value and part is certain from here
  // on. An exam whose part is switched off or has no questions ends here too.
  const part = writtenPartOf(world, exam) ?? refuse(404, 'এই পরীক্ষায় লিখিত অংশ নেই।');
  const reason = lockedReason(world, exam, person);
  if (reason) refuse(403, reason);
  return { world, exam, part, person };
}

/**
 * Call it after the change: writtenReply looks the script up again, so nothing stale is carried
 * along.
 */
const reply = (c: Asked, { exam, part, person }: ReturnType<typeof asked>) =>
  c.json(writtenReply(c, exam, part, person));

studentWritten.get('/written', (c) => {
  const person = signedIn(c);
  const { world } = c.var;
  const rows = world.exams.flatMap((exam) => {
    // Drafts and exams without a written part vanish through the empty array; locked ones stay,
    // and their row says why.
    const part = exam.isDraft ? undefined : writtenPartOf(world, exam);
    return part ? writtenRow(world, exam, part, person) : [];
  });
  return c.json({ exams: rows });
});

studentWritten.get('/written/:id', (c) => {
  // This GET can change the world. Only the exact text "1" counts as a peek; "peek=true" would
  // start the script.
  const at = asked(c);
  // Who doesn't only look, starts.
  if (c.req.query('peek') !== '1') startScript(at.world, at.exam, at.part, at.person);
  return reply(c, at);
});

studentWritten.post('/written/:id/start', (c) => {
  const at = asked(c);
  startScript(at.world, at.exam, at.part, at.person);
  return reply(c, at);
});

/** A script that has arrived stays as it is: its student may not have heard of it. */
studentWritten.post('/written/:id/submit', (c) => {
  const at = asked(c);
  // A missing script goes on to openScript, whose refusal is the answer. One already handed in
  // skips the block, so submitting twice answers alike.
  const script = scriptOf(at.world, at.exam, at.part, at.person);
  if (!script || isOpen(script)) {
    handInScript(at.world, openScript(at.world, at.exam, at.part, at.person));
  }
  return reply(c, at);
});

studentWritten.post('/written/:id/pages', async (c) => {
  const { world, exam, part, person } = asked(c);
  const { image, question_id } = await c.req.parseBody();
  // A text field arrives as a string and a missing one as undefined; both end here.
  if (!(image instanceof File)) refuse(422, 'ছবি আসেনি।');
  const photo = new Uint8Array(await image.arrayBuffer());
  // Who took the script away meanwhile, or its time, decides now.
  const script = openScript(world, exam, part, person);
  const page = addPage(world, part, script, { questionId: question_id, photo });
  return c.json({ page: { id: page.id, quality_flag: page.qualityFlag } });
});

studentWritten.delete('/written/:id/pages/:pageId', (c) => {
  const { world, exam, part, person } = asked(c);
  // openScript runs before removePage, so no page leaves a script that it refuses.
  removePage(world, openScript(world, exam, part, person), c.req.param('pageId'));
  return c.json({});
});

studentWritten.get('/written/:id/result', (c) => {
  const { world, exam, part, person } = asked(c);
  // The script may be undefined here; resultReply then answers that nothing is published.
  return c.json(resultReply(c, exam, part, scriptOf(world, exam, part, person)));
});
