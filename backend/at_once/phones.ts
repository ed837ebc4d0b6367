import { afterEach, beforeAll, beforeEach, vi } from 'vitest';
import type { World } from '../world';
import { clientScript } from './client_script';
import { type Phone, smallWorld } from './phone';

type TeachersClient = typeof import('./teachers_client');
type StudentsClient = typeof import('./students_client');

export type TeachersPhone = Phone<TeachersClient>;
export type StudentsPhone = Phone<StudentsClient>;

/** What starts on the phone of each kind of person. */
export const clients = async () => ({
  teacher: await clientScript<TeachersClient>(new URL('./teachers_client.ts', import.meta.url)),
  student: await clientScript<StudentsClient>(new URL('./students_client.ts', import.meta.url)),
});

/** What rounds are played on. */
export interface Ground {
  world: World;
  start: Awaited<ReturnType<typeof clients>>;
}

/** Each test of the file gets a world of its own. */
export function playOn(take: (ground: Ground) => void): void {
  let start: Ground['start'];
  beforeAll(async () => {
    start = await clients();
  });
  beforeEach(() => take({ world: smallWorld(), start }));
  afterEach(() => {
    vi.useRealTimers();
    vi.unstubAllGlobals();
  });
}
