import { Value } from '../util/value';
import type { Draft } from './draft';
import type { Question } from './questions';

/** What one question's card and its cell in the palette show. */
export interface CardState {
  readonly chosen: number | null;
  readonly marked: boolean;
}

const UNTOUCHED: CardState = { chosen: null, marked: false };

/**
 * The answers and marks of one attempt. Each card listens to its own state, so that a tap redraws
 * one card among hundreds.
 */
export class Answers {
  /** Question id to option id, in the order the answers were given. */
  readonly chosen = new Map<number, number>();
  readonly marked = new Set<number>();
  /** By the question's index. */
  readonly cards: readonly Value<CardState>[];
  readonly count = new Value(0);
  /** Grows with every change, so that a push can tell what came after it. */
  changes = 0;

  constructor(private readonly questions: readonly Question[]) {
    this.cards = questions.map(() => new Value(UNTOUCHED));
  }

  /** The first choice is final: false when the question has an answer. */
  pick(question: number, option: number): boolean {
    if (this.chosen.has(question)) return false;
    this.chosen.set(question, option);
    this.marked.delete(question);
    this.#changed(question);
    return true;
  }

  toggleMark(question: number): void {
    if (!this.marked.delete(question)) this.marked.add(question);
    this.#changed(question);
  }

  /** Brings back what an earlier sitting left. */
  restore({ chosen, marked }: Draft): void {
    for (const [question, option] of chosen) this.chosen.set(question, option);
    for (const question of marked) this.marked.add(question);
    for (const question of new Set([...chosen.keys(), ...marked])) this.#changed(question);
  }

  #changed(id: number): void {
    this.changes += 1;
    this.count.now = this.chosen.size;
    this.questions.forEach((question, index) => {
      if (question.id !== id) return;
      this.cards[index]!.now = { chosen: this.chosen.get(id) ?? null, marked: this.marked.has(id) };
    });
  }
}
