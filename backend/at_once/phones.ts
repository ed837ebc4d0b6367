import { afterEach, beforeAll, beforeEach, vi } from 'vitest';
import { makeWorld, type World } from '../world';
import { clientScript } from './client_script';
import type { Phone } from './phone';

type TeachersClient = typeof import('./teachers_client');
type StudentsClient = typeof import('./students_client');

export type TeachersPhone = Phone<TeachersClient>;
export type StudentsPhone = Phone<StudentsClient>;

/** What starts on the phone of each kind of person. */
const clients = async () => ({
  teacher: await clientScript<TeachersClient>(new URL('./teachers_client.ts', import.meta.url)),
  student: await clientScript<StudentsClient>(new URL('./students_client.ts', import.meta.url)),
});

/** What rounds are played on. */
export interface Ground {
  world: World;
  start: Awaited<ReturnType<typeof clients>>;
}

/** Each test of the file gets a world of its own, whose time only the test lets pass. */
export function playOn(take: (ground: Ground) => void): void {
  let start: Ground['start'];
  beforeAll(async () => {
    start = await clients();
  });
  beforeEach(() => {
    vi.useFakeTimers({
      now: new Date(2026, 0, 5, 10),
      toFake: ['setTimeout', 'clearTimeout', 'Date', 'performance'],
    });
    vi.stubGlobal('document', { visibilityState: 'visible' });
    vi.stubGlobal('requestAnimationFrame', (step: () => void) => setTimeout(step, 16));
    vi.stubGlobal('cancelAnimationFrame', clearTimeout);
    const world = makeWorld();
    // Thousands more, who only cost time here.
    world.people.splice(30);
    take({ world, start });
  });
  afterEach(() => {
    vi.useRealTimers();
    vi.unstubAllGlobals();
  });
}
