/*
 * Exercises `RecordForm` against a fake backend held in plain objects, with no page around it.
 * Tests type into the form, change the stored record behind its back, then save or load, and
 * compare what was sent with what the draft shows. The order of those steps is what is being
 * tested, so moving a `type`, a `load` or a change of `world.record` across an `await` alters the
 * case.
 */
import { expect, test, vi } from 'vitest';
import { beginChange, changes } from '../../util/changes';
import type { JsonMap } from '../../util/parse';
import { RecordForm } from './record_form';

const STORED = { number: '017', note: 'pay' };

/** A backend that fails as often as it is told, and remembers what it was sent. */
function backend(failures = 0) {
  // Tests replace `record` to play another person's change, and set `failures` to make the next
  // reads fail.
  const world = { record: { ...STORED } as JsonMap, failures, sent: [] as JsonMap[], reads: 0 };
  const setup = new RecordForm({
    read: async () => {
      world.reads += 1;
      // Counts down at each read: with 2, the first two reads fail and the third succeeds. It then
      // goes below zero, which still counts as no failure.
      if (world.failures-- > 0) throw new Error('no line');
      return world.record;
    },
    draftOf: ({ number = '', note = '' }: JsonMap = {}) => ({ number, note, key: '' }),
    secret: 'key',
  });
  const save = () =>
    setup.save(
      async (draft) => {
        world.sent.push(draft);
        const { key, ...record } = draft;
        // The key comes back under another name, so the record holds no `key` and the draft's
        // stays empty.
        world.record = { ...record, hint: key };
        return world.record;
      },
      (stored) => stored,
    );
  return { world, setup, save, draft: () => setup.draftIn(setup.state.now) };
}

test('a save without a record loads it first, and keeps what is stored where nobody typed', async () => {
  const { world, setup, save, draft } = backend(2);
  await setup.load();
  expect(setup.state.now.failure).toBeInstanceOf(Error);
  setup.type({ note: 'new' });

  await expect(save()).rejects.toThrow('no line');
  expect(world.sent, 'nothing is sent blindly').toEqual([]);
  expect(draft()).toEqual({ number: '', note: 'new', key: '' });
  expect(setup.state.now.isSaving).toBe(false);

  // The third read succeeds: `number` comes from it, `note` from what was typed.
  await save();
  expect(world.sent).toEqual([{ number: '017', note: 'new', key: '' }]);
  expect(setup.state.now.failure).toBeUndefined();
});

test('what was saved stands as typed until the record is read anew; the secret goes at once', async () => {
  const { world, setup, save, draft } = backend();
  await setup.load();
  setup.type({ number: ' 018 ', key: 'k' });
  const saving = save();
  // `save` took its copy of the typed fields when it was called, so this note isn't sent, yet it
  // remains as an unsaved change.
  setup.type({ note: 'typed meanwhile' });
  await saving;
  expect(world.sent).toEqual([{ number: ' 018 ', note: 'pay', key: 'k' }]);
  expect(draft()).toEqual({ number: ' 018 ', note: 'typed meanwhile', key: '' });

  // A differing record drops the text kept as it was typed, so ' 018 ' gives way to '019'.
  world.record = { number: '019', note: 'by another' };
  await setup.load();
  expect(draft()).toEqual({ number: '019', note: 'typed meanwhile', key: '' });
  setup.type({ key: 'next' });
  await setup.restore();
  expect(draft()).toEqual({ number: '019', note: 'by another', key: 'next' });
});

test('a save changes nothing that somebody else has stored meanwhile', async () => {
  const { world, setup, save, draft } = backend();
  await setup.load();
  world.record = { number: '019', note: 'pay' };
  setup.type({ note: 'new' });
  await save();
  expect(world.sent).toEqual([{ number: '019', note: 'new', key: '' }]);

  world.failures = 1;
  setup.type({ note: 'newer' });
  await expect(save()).rejects.toThrow('no line');
  expect(world.sent, 'nothing is sent over what nobody knows').toHaveLength(1);
  expect(draft()).toEqual({ number: '019', note: 'newer', key: '' });
});

test('a reply from before a save never takes its place', async () => {
  const answers: ((record: JsonMap) => void)[] = [];
  const setup = new RecordForm({
    read: () => new Promise<JsonMap>((done) => answers.push(done)),
    draftOf: ({ number = '' }: JsonMap = {}) => ({ number }),
  });
  const slow = setup.load();
  const saving = setup.save(
    async () => ({ number: 'new' }),
    (stored) => stored,
  );
  // `save` waits for earlier changes before it reads, so `answers[1]` exists only after this
  // pause.
  await Promise.resolve();
  answers[1]!({ number: 'old' });
  await saving;
  // The first request has turn 1, and the save has moved the count on since, so this reply is
  // dropped.
  answers[0]!({ number: 'old' });
  await slow;
  expect(setup.draftIn(setup.state.now)).toEqual({ number: 'new' });
});

test('what means something only together is saved together, and the rest apart', async () => {
  const world = { record: { options: 'a, b', right: 'a', note: 'old' }, sent: {} };
  const setup = new RecordForm({
    read: async () => world.record,
    draftOf: (record?: typeof world.record) => ({ options: '', right: '', note: '', ...record }),
    together: [['options', 'right']],
  });
  await setup.load();
  // Typing `right` also keeps `options` as it was shown, 'a, b', so the pair is sent whole though
  // the stored one has become 'c, d'.
  setup.type({ right: 'b' });
  world.record = { options: 'c, d', right: 'd', note: 'new' };
  await setup.save(async (draft) => Object.assign(world.sent, draft));
  expect(world.sent).toEqual({ options: 'a, b', right: 'b', note: 'new' });

  // Put back as it stands stored, nothing of it is a change any more.
  await setup.load();
  setup.type({ options: 'x' });
  setup.type({ options: 'c, d' });
  expect(setup.state.now.typed).toEqual({});
});

test('a form on a page shows what the page has loaded, but for what was asked before a save', async () => {
  const newest = { name: 'a' };
  const setup = new RecordForm({
    known: newest,
    read: async () => newest,
    draftOf: ({ name = '' }: JsonMap = {}) => ({ name }),
  });
  const shown = () => setup.draftIn(setup.state.now).name;
  const before = changes.ended.now;
  setup.type({ name: ' b ' });
  await setup.save(async () => beginChange()());
  // `before` was counted before the save's own change ended, so this record is ignored.
  setup.know(newest, before);
  expect(shown(), 'as it was saved').toBe(' b ');
  // The backend has left it as it was.
  setup.know(newest, changes.ended.now);
  // Even an equal record replaces the typed text here, because a save without `recordIn` marks the
  // held record as old.
  expect(shown()).toBe('a');
});

test('what was stored though its answer was lost is no change any more', async () => {
  const { world, setup } = backend();
  await setup.load();
  setup.type({ note: 'new' });
  const lost = async (draft: JsonMap) => {
    world.record = draft;
    throw new Error('no line');
  };
  await expect(setup.save(lost)).rejects.toThrow('no line');
  expect(setup.state.now.typed).toEqual({ note: 'new' });
  // Taking the record over compares the typed fields with it again; `note` now matches and is
  // dropped.
  await setup.load();
  expect(setup.state.now.typed).toEqual({});
});

test('one that is gone is saved by nobody', async () => {
  const setup = new RecordForm({ known: {}, read: async () => undefined, draftOf: () => ({}) });
  const send = vi.fn();
  await expect(setup.save(send)).rejects.toThrow('এটি আর নেই');
  expect(send).not.toHaveBeenCalled();
});
