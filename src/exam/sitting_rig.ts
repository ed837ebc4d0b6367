import { vi } from 'vitest';
import { Api } from '../api/api';
import { examCalls } from '../api/exam_calls';
import { fakeStorage } from '../api/scripted';
import type { Incoming } from '../api/transport';
import type { JsonMap } from '../util/parse';
import type { Asked } from './dialogs';
import { ExamSitting, type Stage } from './exam_sitting';
import type { GuestExam } from './guest_exam';

/** What the backend does with a request: a JSON value, a status, no line at all, or silence. */
type Answer = { json: JsonMap } | { status: number } | 'offline' | 'silence';

export const pass = (seconds: number) => vi.advanceTimersByTimeAsync(seconds * 1000);

const sittings: ExamSitting[] = [];

/** Closes the pages of all that were sat so far. */
export const endSittings = () => {
  for (const sitting of sittings.splice(0)) sitting.end();
};

/** Questions 1, 2, … with the options 10, 11 and 20, 21 and so on. */
export const questions = (count: number) =>
  Array.from({ length: count }, (_, index) => {
    const id = index + 1;
    return { id, stem: `${id}?`, options: [0, 1].map((at) => ({ id: id * 10 + at, text: 'x' })) };
  });

/**
 * For unit tests: a student at an exam, with a driven clock, a page made of its words, and a backend
 * that answers each request by the last part of its path.
 */
export function rig(answers: Record<string, Answer | (() => Answer)> = {}) {
  const storage = fakeStorage();
  vi.stubGlobal('localStorage', storage);
  vi.stubGlobal('window', new EventTarget());
  vi.stubGlobal('document', { visibilityState: 'visible' });
  const backend: Record<string, Answer | (() => Answer)> = {
    rules: { json: {} },
    // The exam itself, as the catalogue knows it.
    7: { json: { attempted: false } },
    questions: { json: { questions: questions(4), seconds_left: 600, session_id: 1 } },
    autosave: { json: { saved: true } },
    submit: { json: {} },
    'guest-submit': { json: {} },
    violation: { json: {} },
    ...answers,
  };
  /** Requests by the last part of their path, with their bodies. */
  const sent: [string, JsonMap][] = [];
  const reports: JsonMap[] = [];
  /** Seconds that each answer takes. */
  const line = { delay: 0 };
  /** Requests that the client gave up. */
  const cancelled: string[] = [];

  const api = new Api(async ({ url, body, signal }): Promise<Incoming> => {
    const path = url.split('/').at(-1)!;
    const content = body === undefined ? {} : JSON.parse(String(body));
    if (path === 'client-errors') {
      reports.push(content);
      return { status: 200, body: '' };
    }
    sent.push([path, content]);
    const told = backend[path] ?? 'offline';
    const answer = typeof told === 'function' ? told() : told;
    if (answer === 'silence') {
      signal?.addEventListener('abort', () => cancelled.push(path));
      return new Promise(() => {});
    }
    if (line.delay > 0) await new Promise((done) => setTimeout(done, line.delay * 1000));
    if (answer === 'offline') return { failed: 'connectionError' };
    if ('status' in answer) return { status: answer.status, body: '{}' };
    return { status: 200, body: JSON.stringify(answer.json) };
  }, 'http://backend');

  const calls = examCalls(api);

  const dialogs: { asked: Asked; close: (answer?: string) => void }[] = [];
  const said: string[] = [];
  const stage: Stage & { shown: boolean; gone: string } = {
    shown: true,
    /** Where the page went. */
    gone: '',
    ask: <A extends string>(asked: Asked<A>) => {
      const dialog = { asked, close: (_?: string) => {} };
      dialogs.push(dialog);
      const answer = new Promise<A | undefined>((resolve) => {
        dialog.close = (is) => resolve(is as A | undefined);
      });
      const close = () => {
        dialogs.splice(0, dialogs.length, ...dialogs.filter((other) => other !== dialog));
        dialog.close();
      };
      return Object.assign(answer, { close });
    },
    tell: (text: string) => {
      said.push(text);
      return () => {};
    },
    prepare: async () => {},
    close: () => leave('closed'),
    openWritten: () => leave('written'),
    openResult: () => leave('result'),
  };
  function leave(to: string) {
    if (!stage.shown) return;
    stage.shown = false;
    stage.gone = to;
  }

  const sit = (guest: GuestExam | null = null) => {
    const sitting = new ExamSitting(7, guest, stage, api, calls);
    sittings.push(sitting);
    return sitting;
  };

  return {
    api,
    calls,
    backend,
    line,
    sent,
    cancelled,
    reports,
    stage,
    said,
    storage,
    sit,
    bodies: (path: string) => sent.filter(([to]) => to === path).map(([, body]) => body),
    /** The open dialogs' titles. */
    open: () => dialogs.map(({ asked }) => asked.title),
    textOf: (title: string) => dialogs.find(({ asked }) => asked.title === title)?.asked.text,
    /** Answers a dialog, or goes back from it. */
    async answer(title: string, answer?: string) {
      const at = dialogs.findIndex(({ asked }) => asked.title === title);
      if (at < 0) throw new Error(`"${title}" is not open`);
      dialogs.splice(at, 1)[0]!.close(answer);
      await pass(0);
    },
    record: () => JSON.parse(storage.getItem('exam_clock:l:7') ?? 'null'),
  };
}

export type Rig = ReturnType<typeof rig>;

/** Accepts the rules, as a guest has done before, and waits for the questions. */
export async function begin(at: Rig, guest?: GuestExam): Promise<ExamSitting> {
  const sitting = at.sit(guest);
  void sitting.start();
  await pass(0);
  if (!guest) await at.answer('পরীক্ষার নিয়ম', 'yes');
  await pass(0);
  return sitting;
}

/** Chooses the first option of each of these questions. */
export const answerAll = (sitting: ExamSitting, ...numbers: number[]) => {
  for (const id of numbers) sitting.pick(id - 1, { id: id * 10, text: 'x' });
};
