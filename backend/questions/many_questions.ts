import type { World } from '../world';
import { DIFFICULTIES, type Question } from './questions';

/** Adds `count` questions to the bank, spread over its topics: for what has to stay fast with all of them. */
export function addManyQuestions({ questions, topics }: World, count: number): void {
  const first = questions.reduce((highest, { id }) => Math.max(highest, id), 0) + 1;
  for (let id = first; id < first + count; id++) {
    questions.push(manyQuestion(id, topics[id % topics.length]!.id));
  }
}

const manyQuestion = (id: number, topicId: number): Question => ({
  id,
  topicId,
  stem: `$x_{${id}} = \\frac{${id}}{7}$ হলে $7x_{${id}}$ এর মান কত? নিচের কোনটি সঠিক?`,
  options: [id, id + 7, id * 2, id * 7].map((value, place) => ({
    id: id * 10 + place + 1,
    text: `$${value}$`,
    isCorrect: place === 0,
  })),
  explanation: `দুই দিকে $7$ দিয়ে গুণ করলে $7x_{${id}} = ${id}$।`,
  difficulty: DIFFICULTIES[id % 3],
  ...(id % 5 === 0 && { sourceExam: 'ব্যাংক নিয়োগ পরীক্ষা', sourceYear: 2010 + (id % 14) }),
});
