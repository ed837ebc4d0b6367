import { setMaxListeners } from 'node:events';
import { vi } from 'vitest';
import type { Api } from '../../src/api/api';
import type { Incoming, Transport } from '../../src/api/transport';
import type { camera, Photo } from '../../src/device/camera';
import type { Preferences } from '../../src/device/preferences';
import { isSameThing } from '../../src/util/same';
import { phoneMemory } from '../../src/written/photos/photo_rig';
import { type Person, startSession } from '../accounts/people';
import { api } from '../api';
import { Faults } from '../faults';
import { makeWorld, type World } from '../world';

/** How bad everybody's line is: each figure is a part of all requests. */
export interface Line {
  luck: () => number;
  /** They do not get through. */
  lost: number;
  /** They get through, and work, but their answer does not. */
  cut: number;
  /** They hang, and get through up to a minute later. */
  hung?: number;
  /** How many milliseconds each way takes at most. */
  delay?: number;
}

export type Asked = Parameters<typeof camera.choose>[0];
type Shoot = (asked: Asked, told: Set<string>) => Promise<Photo[]>;

const NEVER = new Promise<never>(() => {});

/** Requests that the backend is at. */
let working = 0;

/** Lets `ms` of the test's time pass. Time stands still while the backend works: so each run is the same. */
export async function pass(ms: number): Promise<void> {
  let isOver = false;
  setTimeout(() => {
    isOver = true;
  }, ms);
  while (!isOver) {
    await vi.advanceTimersToNextTimerAsync();
    do await new Promise((done) => setImmediate(done));
    while (working > 0);
  }
}

/** Lets time pass until this has ended. */
export async function until<T>(work: Promise<T>): Promise<T> {
  let isOver = false;
  const end = () => {
    isOver = true;
  };
  work.then(end, end);
  while (!isOver) await pass(100);
  return work;
}

/** For one round. Each client that was ended leaves its listeners there. */
export function newWindow(): void {
  const window = new EventTarget();
  setMaxListeners(0, window);
  vi.stubGlobal('window', window);
}

/** A world for phones, whose time passes by `pass` alone. */
export function smallWorld(): World {
  vi.useFakeTimers({
    now: new Date(2026, 0, 5, 10),
    toFake: ['setTimeout', 'clearTimeout', 'setInterval', 'clearInterval', 'Date', 'performance'],
  });
  vi.stubGlobal('document', { visibilityState: 'visible' });
  vi.stubGlobal('requestAnimationFrame', (step: () => void) => setTimeout(step, 16));
  vi.stubGlobal('cancelAnimationFrame', clearTimeout);
  const world = makeWorld();
  // Thousands more, who only cost time here.
  world.people.splice(30);
  return world;
}

const LATENCY = 400;

/** What a client that has ended asks of the device is never done. */
const whileOn = <Device extends object>(run: { isOn: boolean }, device: Device) =>
  Object.fromEntries(
    Object.entries(device).map(([name, work]) => [
      name,
      (...asked: unknown[]) => (run.isOn ? work(...asked) : NEVER),
    ]),
  );

/** Takes out of the world again what has come into it since: a round after many others costs no more. */
export function tidy(world: World): () => void {
  const lists = Object.values(world).filter((part) => Array.isArray(part));
  const lengths = lists.map(({ length }) => length);
  return () => {
    for (const [at, list] of lists.entries()) list.splice(lengths[at]!);
  };
}

/** One run of the client on a phone. */
interface Run {
  isOn: boolean;
  isShown: boolean;
  hiding: (() => void)[];
  seeing: (() => void)[];
}

/** What somebody listens for, until the returned function is called. */
const heard = (listeners: (() => void)[]) => (fn: () => void) => {
  listeners.push(fn);
  return () => void listeners.splice(listeners.indexOf(fn), 1);
};

const backends = new WeakMap<World, ReturnType<typeof api>>();

/** All phones of a world call the same one. */
function backendOf(world: World) {
  const backend = backends.get(world) ?? api(world, new Faults());
  backends.set(world, backend);
  return backend;
}

/** One person's device, with a client of its own: its modules know nothing of another phone's. */
export class Phone<Client extends { Api: typeof Api }> {
  client!: Client;
  /** What it keeps when the client ends. */
  readonly #memory = phoneMemory();
  readonly #settings = new Map<string, string>();
  #run: Run | null = null;
  /** What it answers when its person takes photos; `told` has those of which this run of the client knows. */
  camera: Record<'take' | 'choose' | 'lost', Shoot> | null = null;

  constructor(
    readonly world: World,
    readonly person: Person,
    private readonly line: Line,
    private readonly startClient: (phone: object) => Client,
  ) {}

  /** Starts the client, signed in, or starts it anew after it was ended without warning. */
  async start(): Promise<void> {
    this.hide();
    if (this.#run) this.#run.isOn = false;
    // Before a phone has started it again, what was on its way is there or lost.
    await pass(LATENCY);
    const run: Run = { isOn: true, isShown: true, hiding: [], seeing: [] };
    this.#run = run;
    const { texts, photos } = this.#memory;
    const told = new Set<string>();
    this.client = this.startClient({
      browserTransport: this.#transport(run),
      camera: {
        alwaysAnswers: true,
        take: async (asked: Asked) => this.camera?.take(asked, told) ?? [],
        choose: async (asked: Asked) => this.camera?.choose(asked, told) ?? [],
        lost: async (asked: Asked) => this.camera?.lost(asked, told) ?? [],
      },
      lastingTexts: whileOn(run, texts),
      waitingPhotos: whileOn(run, photos),
      preferences: this.#preferences(run),
      isShown: () => run.isShown,
      onVisible: heard(run.seeing),
      onHidden: heard(run.hiding),
      isSamePicture: async (address: string, photo: Blob) => {
        const there = this.world.keptFiles.find(({ token }) => address.endsWith(token));
        const bytes = new Uint8Array(await photo.arrayBuffer());
        return there ? isSameThing(there.bytes, bytes) : null;
      },
    });
    const { Api } = this.client;
    Api.I.token = startSession(this.world, this.person).token;
    Api.I.rememberUser({ id: this.person.id });
  }

  /** The person puts it away, or goes to another app. */
  hide(): void {
    this.#look(false);
  }

  show(): void {
    this.#look(true);
  }

  #look(isShown: boolean): void {
    const run = this.#run;
    if (!run || run.isShown === isShown) return;
    run.isShown = isShown;
    for (const hear of [...(isShown ? run.seeing : run.hiding)]) hear();
  }

  #preferences(run: Run): Preferences {
    const texts = this.#settings;
    return {
      text: (key) => texts.get(key) ?? null,
      keys: () => [...texts.keys()],
      setText: (key, text) => {
        if (run.isOn) texts.set(key, text);
      },
      remove: (key) => {
        if (run.isOn) texts.delete(key);
      },
    };
  }

  #transport(run: Run): Transport {
    const luck = () => this.line.luck();
    const backend = backendOf(this.world);
    const wait = () =>
      new Promise((done) => setTimeout(done, luck() * (this.line.delay ?? LATENCY)));
    return async ({ method, url, headers, body, signal, onProgress }): Promise<Incoming> => {
      if (!run.isOn) return NEVER;
      const isLost = luck() < this.line.lost;
      // What is lost breaks off in the middle, or seems to have gone and never arrives.
      onProgress?.(isLost && luck() < 0.5 ? 1 : 2, 2);
      await wait();
      if (signal?.aborted) return { failed: 'cancel' };
      if (isLost) return { failed: 'connectionError' };
      const { hung = 0 } = this.line;
      if (hung > 0 && luck() < hung) {
        await new Promise((done) => setTimeout(done, luck() * 60_000));
        if (!run.isOn) return NEVER;
      }
      const { pathname, search } = new URL(url);
      const path = pathname.replace(/^\/api/, '') + search;
      const isCut = luck() < this.line.cut;
      const ask = async () => {
        working += 1;
        const reply = await backend.request(path, { method, headers, body });
        const text = await reply.text();
        working -= 1;
        return { status: reply.status, body: text };
      };
      // A photo may arrive after its sender has heard that the line broke.
      if (isCut && onProgress && luck() < 0.5) {
        void wait().then(ask);
        return { failed: 'connectionError' };
      }
      const reply = await ask();
      await wait();
      if (!run.isOn) return NEVER;
      return isCut ? { failed: 'connectionError' } : reply;
    };
  }
}
