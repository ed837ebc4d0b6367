import type { Asked } from '../../src/exam/dialogs';
import type { ExamSitting } from '../../src/exam/exam_sitting';
import type { Exam } from '../exams/exams';
import { pass } from './phone';
import type { StudentsPhone } from './phones';

/** What the student presses in each question that comes up; the rest is answered with its last button. */
const ANSWERS = ['yes', 'resume', 'read'];

/** A device on which somebody sits an exam: does with the client's model what the exam's page does. */
class Seat {
  #sitting: ExamSitting | null = null;
  #isOpen = false;
  /** It shows the result. */
  isDone = false;

  constructor(
    readonly device: StudentsPhone,
    private readonly exam: Exam,
  ) {}

  /** The exam's page, opened or opened again. */
  async open(): Promise<void> {
    this.#sitting?.end();
    await this.device.start();
    const page = { isShown: true };
    const leave = () => {
      page.isShown = false;
      this.#isOpen = false;
      sitting.end();
    };
    const sitting = new this.device.client.ExamSitting(this.exam.id, null, {
      get shown() {
        return page.isShown;
      },
      ask: <A extends string>({ answers }: Asked<A>) => {
        const pressed = answers.find(({ is }) => ANSWERS.includes(is))?.is;
        return Object.assign(Promise.resolve(pressed), { close: () => {} });
      },
      tell: () => () => {},
      prepare: async () => {},
      close: leave,
      openWritten: leave,
      openResult: () => {
        leave();
        this.isDone = true;
      },
    });
    this.#sitting = sitting;
    this.#isOpen = true;
    void sitting.start();
  }

  /** Comes back to it, and finds it where it was. */
  async take(): Promise<void> {
    this.device.show();
    if (!this.#isOpen && !this.isDone) await this.open();
    else if (this.#sitting?.phase.now.is === 'failed') void this.#sitting.goBack();
  }

  /** Answers a question, and says whether that was taken. */
  answer(index: number): boolean {
    const phase = this.#sitting?.phase.now;
    if (phase?.is !== 'open') return false;
    const { answers, paper } = phase.attempt;
    const { id, options } = paper.questions[index]!;
    this.#sitting!.pick(index, options[index % options.length]!);
    return answers.chosen.get(id!) === options[index % options.length]!.id;
  }

  handIn(): void {
    void this.#sitting?.submit();
  }
}

/** All devices of a student, who uses one at a time. */
export class Devices {
  readonly #seats: Seat[];
  #now = 0;
  /** When they have answered which question, by index. */
  readonly answered = new Map<number, number>();

  constructor(
    devices: readonly StudentsPhone[],
    private readonly exam: Exam,
    private readonly luck: () => number,
  ) {
    this.#seats = devices.map((device) => new Seat(device, exam));
  }

  get #seat(): Seat {
    return this.#seats[this.#now]!;
  }

  get isDone(): boolean {
    return this.#seat.isDone;
  }

  open = () => this.#seat.open();

  /** Puts one away, and takes the next, if there is another. */
  async change(): Promise<void> {
    this.#seat.device.hide();
    await pass(2000);
    this.#now = (this.#now + 1) % this.#seats.length;
    await this.#seat.take();
  }

  /** The next question that has no answer yet, as the student remembers. */
  answer(): void {
    const open = this.exam.questionIds
      .map((_, index) => index)
      .filter((at) => !this.answered.has(at));
    const index = open[Math.floor(this.luck() * open.length)];
    if (index !== undefined && this.#seat.answer(index)) this.answered.set(index, Date.now());
  }

  /** Back to a page that could not be loaded. */
  goOn = () => this.#seat.take();
  handIn = () => this.#seat.handIn();
}
