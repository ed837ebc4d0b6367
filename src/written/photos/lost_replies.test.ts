/*
 * Runs the photo path of a written exam from shutter to handed-in script against an in-memory
 * backend, while seeded dice cut the line and end the client at odd moments. What outlives a
 * client within a round is the phone's memory, the photos its camera still holds and the backend's
 * world; a restart builds the rest anew from these. The numbers drawn into the photos are then
 * compared with the order in which they were taken, so a lost, doubled or swapped page fails
 * alike.
 */
import { expect, test, vi } from 'vitest';
import { startSession } from '../../../backend/accounts/people';
import { api } from '../../../backend/api';
import { Faults } from '../../../backend/faults';
import { makeWorld } from '../../../backend/world';
import { addWrittenExam } from '../../../backend/written/add_written';
import { Api } from '../../api/api';
import type { Transport } from '../../api/transport';
import { writtenCalls } from '../../api/written_calls';
import type { Photo } from '../../device/camera';
import { PageRoute, rootNavigator } from '../../kit/page/navigator';
import { WrittenExam } from '../written_exam';
import { answerPhotos } from './answer_photos';
import { PhotoOutbox } from './photo_outbox';
import { phoneMemory, photoOf, stubPage } from './photo_rig';

const ROUNDS = 60;
const PAGES = 12;

/** The same luck each time. */
function dice(seed: number) {
  // From seed 7 the first state is 7 × 1664525 + 1013904223 = 1025555898, about 0.239 of 2 ** 32,
  // so a first roll(8) gives 1. `>>> 0` keeps the state unsigned; a negative one would roll below
  // zero.
  let state = seed;
  return (sides: number) => {
    state = (Math.imul(state, 1_664_525) + 1_013_904_223) >>> 0;
    return Math.floor((state / 2 ** 32) * sides);
  };
}

/** A PNG's head, which is all that the backend reads of it, and a number. */
function drawing(number: number): Uint8Array<ArrayBuffer> {
  const bytes = new Uint8Array(25);
  const data = new DataView(bytes.buffer);
  data.setUint32(0, 0x89504e47);
  data.setUint32(16, 1200);
  data.setUint32(20, 1600);
  // The number sits behind width and height, in a byte of its own, so it must stay below 256. It
  // is all that tells two photos apart, as their sizes are equal.
  bytes[24] = number;
  return bytes;
}

const ticks = async (count: number) => {
  for (let at = 0; at < count; at++) await new Promise((resolve) => setImmediate(resolve));
};

test('every page arrives once and in order, though replies are cut and the client is ended', async () => {
  stubPage();
  const world = makeWorld();
  const backend = api(world, new Faults());
  const person = world.people[0]!;
  const { token } = startSession(world, person);
  Api.userId = person.id;
  // One set of dice serves all rounds: they differ from each other, yet a failing run can be
  // repeated.
  const roll = dice(7);
  let isLineGood = false;

  async function sitExam(): Promise<void> {
    const exam = addWrittenExam(world, {}, { generalMaxPages: PAGES });
    const memory = phoneMemory();
    /** Photos that the phone's camera has handed over, until the client has taken them. */
    const handed = new Map<string, Uint8Array<ArrayBuffer>>();
    const taken: number[] = [];

    /** The client from its start until it is ended: from then on nothing that it waits for comes. */
    function startClient() {
      let isEnded = false;
      // Code that awaits this stops for good, without reaching its `catch` or `finally`, just as
      // when a process ends.
      const never = new Promise<never>(() => {});
      const whileAlive =
        <A extends unknown[], R>(work: (...args: A) => Promise<R>) =>
        async (...args: A): Promise<R> => {
          if (isEnded) return never;
          // Work begun before the end still has its effect, on the backend or in the phone's
          // memory; only its result or failure stays unheard.
          const result = await work(...args).catch((failure) => {
            if (!isEnded) throw failure;
            return never;
          });
          return isEnded ? never : result;
        };

      const transport: Transport = async ({ method, url, headers, body }) => {
        // A 0 loses the request before the backend sees it, a 1 loses the reply after the backend
        // has acted. A good line gives 8, which roll(8) can't reach.
        const luck = isLineGood ? 8 : roll(8);
        if (luck === 0) return { failed: 'connectionError' };
        const reply = await backend.request(url, { method, headers, body });
        const text = await reply.text();
        return luck === 1 ? { failed: 'connectionError' } : { status: reply.status, body: text };
      };
      const client = new Api(whileAlive(transport), 'http://backend');
      client.token = token;
      // Keeps `lost` from handing over again what this client just got from `shoot`. A restarted
      // client begins with an empty set and gets all that is still in `handed`.
      const received = new Set<string>();
      const hand = (names: string[]): Photo[] =>
        names.flatMap((name) => {
          if (received.has(name)) return [];
          received.add(name);
          return photoOf(handed.get(name)!, name, () => {
            // An ended client can't take a photo off the phone, or the next one would never find
            // it.
            if (!isEnded) handed.delete(name);
          });
        });
      const shoot = (count: number) => async () => {
        // With 11 taken, a choice of 3 yields one photo, so no round goes beyond PAGES.
        const names = Array.from({ length: Math.min(count, PAGES - taken.length) }, () => {
          taken.push(taken.length + 1);
          const name = `${String(taken.length).padStart(2, '0')}.png`;
          handed.set(name, drawing(taken.length));
          return name;
        });
        return hand(names);
      };
      const picker = {
        alwaysAnswers: true,
        take: whileAlive(shoot(1)),
        choose: whileAlive(shoot(3)),
        lost: whileAlive(async () => hand([...handed.keys()])),
      };
      const device = {
        texts: { ...memory.texts, read: whileAlive(memory.texts.read) },
        photos: {
          of: whileAlive(memory.photos.of),
          add: whileAlive(memory.photos.add),
          drop: whileAlive(memory.photos.drop),
        },
      };
      const page = new PageRoute(null, rootNavigator);
      const stage = { shown: true, tell: () => {}, openPaper: async () => {} };
      const calls = writtenCalls(client);
      const sitting = new WrittenExam(exam.id, stage, calls);
      // Built here because `outboxOf` keeps one outbox per person and exam, and a restarted client
      // would get its predecessor's.
      const outbox = new PhotoOutbox(sitting, calls, device);
      // A browser lets go of what a tab held when it ends.
      vi.stubGlobal('navigator', { locks: { request: inTurn() } });
      return {
        sitting,
        photos: answerPhotos(sitting, page, calls, picker, outbox),
        end: () => {
          isEnded = true;
        },
      };
    }

    const visit = async () => {
      const client = startClient();
      await client.sitting.load();
      await client.photos.recoverLostPhotos();
      return client;
    };

    let client = await visit();
    // Starting the exam goes over the line without faults, so that bad luck can't spoil the round
    // before a photo is taken.
    await writtenCalls(patient(token)).writtenStart(exam.id);
    await client.sitting.load();
    while (taken.length < PAGES) {
      const { photos } = client;
      const deeds = [photos.shootGeneral, photos.shootGeneral, photos.pickMany, photos.sendWaiting];
      const deed = deeds[roll(deeds.length)]!();
      // Three deeds in four are waited for. The others are cut off after 0 to 11 ticks, and their
      // promise is left alone since it may never settle.
      if (roll(4) > 0) await deed;
      else {
        await ticks(roll(12));
        client.end();
        // Before a phone has started it again, what was on its way is there or lost.
        await ticks(20);
        client = await visit();
      }
    }
    isLineGood = true;
    await client.sitting.load();
    // The button rests while photos are on their way.
    while (client.sitting.generalProgress.now) await ticks(1);
    await client.photos.handIn();
    isLineGood = false;

    const script = world.scripts.find(({ examId }) => examId === exam.id)!;
    const pages = world.scriptPages.filter(({ scriptId }) => scriptId === script.id);
    const there = pages.map(({ fileId }) => world.keptFiles.find(({ id }) => id === fileId));
    // Compares with 1 to 12 in the order of `scriptPages`; a page without a kept file shows up as
    // undefined.
    expect(there.map((file) => file?.bytes[24])).toEqual(taken);
    expect(script.status).toBe('SUBMITTED');
    expect([handed.size, client.photos.waiting.now.length]).toEqual([0, 0]);
  }

  /** A line without faults. */
  const patient = (token: string) => {
    const client = new Api(async ({ method, url, headers, body }) => {
      const reply = await backend.request(url, { method, headers, body });
      return { status: reply.status, body: await reply.text() };
    }, 'http://backend');
    client.token = token;
    return client;
  };

  // One after another, since rounds share the dice, `isLineGood` and the stubbed `navigator`.
  for (let round = 0; round < ROUNDS; round++) await sitExam();
});

/** The locks of one tab. */
function inTurn() {
  let last: Promise<unknown> = Promise.resolve();
  return (_: string, work: () => Promise<unknown>) => {
    const turn = last.then(work);
    // The queue goes on after a failed turn, while the caller still gets the failure through
    // `turn`. A turn that never settles would block it for good, hence a new queue for a new
    // client.
    last = turn.catch(() => {});
    return turn;
  };
}
