/*
 * Holds the question bank's part of the world; each call starts from demoQuestions, with no votes
 * or bookmarks yet.
 */
import type { Bookmark, QuestionVote } from './question_marks';
import { type BankSubject, demoQuestions, type Question, type Topic } from './questions';

export interface QuestionWorld {
  subjects: BankSubject[];
  topics: Topic[];
  questions: Question[];
  questionVotes: QuestionVote[];
  bookmarks: Bookmark[];
}

export const questionWorld = (): QuestionWorld => ({
  ...demoQuestions(),
  questionVotes: [],
  bookmarks: [],
});
