/*
 * Fills the world with a new topic and `count` generated algebra questions, then adds an exam that
 * asks exactly these. Because `questionIds` is passed along, it replaces the paper that `addExam`
 * draws itself.
 */
import { HOUR } from '../labels';
import { add } from '../records';
import type { World } from '../world';
import { addExam, type Exam } from './exams';

/**
 * For measuring: a long paper with two formulas in each stem and one in each option, no two of them
 * alike.
 */
export function addFormulaExam(world: World, count = 200): Exam {
  const topic = add(world.topics, { subject: 'গণিত', name: 'বীজগণিতের অনুশীলন' });
  const first = world.questions.length + 1;
  const questionIds = Array.from({ length: count }, (_, index) => {
    // Starting at 3 keeps the four options different: for 2 the first and last would both be 2.
    // For 3 they are 7, 12, 10 and 6, and the third is right, 7 + 3.
    const n = index + 3;
    const id = first + index;
    return add(world.questions, {
      topicId: topic.id,
      stem: `$x + \\frac{1}{x} = ${n}$ হলে $\\frac{x^4 + 1}{x^2} + \\sqrt{${n * n}}$ এর মান কত?`,
      options: [n * n - 2, n * n + n, n * n + n - 2, n * n - n].map((value, option) => ({
        id: id * 10 + option + 1,
        text: `$\\frac{${value * (n + 1)}}{${n + 1}}$`,
        isCorrect: option === 2,
      })),
      explanation: `$x^2 + \\frac{1}{x^2} = ${n}^2 - 2$, আর $\\sqrt{${n * n}} = ${n}$।`,
    }).id;
  });
  return addExam(world, {
    title: `${count}টি সূত্রভরা প্রশ্ন`,
    parts: [{ subject: 'গণিত', count }],
    questionIds,
    durationMins: 120,
    endsAt: world.now() + 12 * HOUR,
  });
}
