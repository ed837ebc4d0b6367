/*
 * Answers a shared exam link without asking for a login, adding to the common facts what a guest
 * may do.
 */
import { momentLabel } from '../labels';
import { family } from '../request';
import { examFacts } from './exam_reply';
import { examById } from './exams';

/** What a shared link tells anybody about its exam. */
export const examInvite = family();

examInvite.get('/share/exam/:id', (c) => {
  const { world } = c.var;
  const exam = examById(world, c.req.param('id'));
  // PUBLIC and PRESET both let guests in here. A premium exam still denies them the paper itself,
  // through guest_can_take.
  const allowsGuest = exam.accessMode !== 'REGISTERED';
  const facts = examFacts(world, exam);
  // Visitors read OPEN where the facts say RUNNING; other states pass unchanged.
  return c.json({
    ...facts,
    state: facts.state === 'RUNNING' ? 'OPEN' : facts.state,
    track: world.tracks.find(({ id }) => id === exam.trackId)?.name,
    result_label: exam.resultAt ? momentLabel(exam.resultAt) : 'জমা দেওয়ার সাথে সাথেই',
    allows_guest: allowsGuest,
    guest_can_take: allowsGuest && !exam.isPremium,
    requires_login: !allowsGuest,
    solutions_public: exam.solutionsPublic,
  });
});
