import { beforeEach, expect, test, vi } from 'vitest';
import { type Phone, standInPhone } from './stand_in_phone';

/** The types say that each form offers what callers import from its browser form. */
const forms = {
  appInfo: (): Promise<typeof import('./app_info')> => import('./app_info.android'),
  awake: (): Promise<typeof import('./awake')> => import('./awake.android'),
  backButton: (): Promise<typeof import('./back_button')> => import('./back_button.android'),
  camera: (): Promise<typeof import('./camera')> => import('./camera.android'),
  clipboard: (): Promise<typeof import('./clipboard')> => import('./clipboard.android'),
  // Narrowed to the one function, since the Android form has no `examGuardCall`: there the calls
  // come as plug-in events and not as window events.
  examGuard: (): Promise<Pick<typeof import('./exam_guard'), 'onExamGuardCall'>> =>
    import('./exam_guard.android'),
  files: (): Promise<typeof import('./files')> => import('./files.android'),
  keptFiles: (): Promise<typeof import('./kept_files')> => import('./kept_files.android'),
  lastingTexts: (): Promise<typeof import('./lasting_texts')> => import('./lasting_texts.android'),
  lifeCycle: (): Promise<typeof import('./life_cycle')> => import('./life_cycle.android'),
  links: (): Promise<typeof import('./links')> => import('./links.android'),
  preferences: (): Promise<typeof import('./preferences')> => import('./preferences.android'),
  secureStore: (): Promise<typeof import('./secure_store')> => import('./secure_store.android'),
  systemBars: (): Promise<typeof import('./system_bars')> => import('./system_bars.android'),
};

// Capacitor itself outlives a start, and warns of each plug-in that it meets again.
vi.spyOn(console, 'warn').mockReturnValue();

const kept: Record<string, string> = {};
let phone: Phone;

/** The client starts, on a phone that still has what it kept. */
function start(changed?: Parameters<typeof standInPhone>[1]) {
  // Without this the next import would return the module already loaded, with its old state and
  // its tie to the former phone.
  vi.resetModules();
  phone = standInPhone(kept, changed);
}

/** Whatever is on its way over the bridge has arrived. */
const settled = () => new Promise((resolve) => setTimeout(resolve, 10));
const asked = () => phone.asked.map(([call]) => call);
const refuse = () => Promise.reject(new Error('refused'));

beforeEach(() => {
  // Emptied in place, because the phones hold on to this very object.
  for (const key of Object.keys(kept)) delete kept[key];
  start();
});

test('preferences are read at once, and the phone keeps them in order', async () => {
  const { preferences } = await forms.preferences();
  preferences.setText('a', '1');
  preferences.setText('b', '2');
  preferences.setText('a', '3');
  preferences.remove('b');
  preferences.remove('never there');
  expect([preferences.text('a'), preferences.text('b')]).toEqual(['3', null]);
  expect(preferences.keys()).toEqual(['a']);
  await settled();
  // The first call is left out, as it comes before any change. Three sets and a single removal
  // remain: removing the key that was never there does not reach the phone.
  expect(asked().slice(1)).toEqual([...Array(3).fill('Preferences.set'), 'Preferences.remove']);

  // The new phone gets the same `kept`, and the module is loaded anew, so these values can only
  // come from what was stored.
  start();
  const { preferences: later } = await forms.preferences();
  expect([later.keys(), later.text('a')]).toEqual([['a'], '3']);
});

test('texts that outlive a dead battery are kept there too', async () => {
  // Whoever imports the browser form of the preferences now gets the Android form. `doMock` is not
  // hoisted and works on later imports only, so it has to stand before the next line.
  vi.doMock('./preferences', forms.preferences);
  const { lastingTexts } = await forms.lastingTexts();
  lastingTexts.write('a', '1');
  expect(await lastingTexts.read('a')).toBe('1');
  await settled();
  expect(kept).toEqual({ 'preference:a': '1' });
  lastingTexts.remove('a');
  expect(await lastingTexts.read('a')).toBeNull();
});

test('without its store the client starts with no preferences, and keeps them for this run', async () => {
  // Listing the keys and storing both fail, so neither the import nor `setText` may let the
  // refusal through. The value then lives in memory alone.
  start({ Preferences: { keys: refuse, set: refuse } });
  const { preferences } = await forms.preferences();
  preferences.setText('a', '1');
  await settled();
  expect(preferences.text('a')).toBe('1');
});

test('secrets are kept in the order of the calls', async () => {
  const { secureStore } = await forms.secureStore();
  // None of the three is awaited, so they are all under way together. If the deletion overtook the
  // last write, the read would find nothing instead of "new".
  void secureStore.write('token', 'old');
  void secureStore.delete('token', 'old');
  void secureStore.write('token', 'new');
  expect(await secureStore.read('token')).toBe('new');
  start();
  expect(await (await forms.secureStore()).secureStore.read('token')).toBe('new');
});

test('a key that the phone has spoiled counts as no secret, and makes room for a new one', async () => {
  // Only a removal turns this off. The last read can therefore give the secret only if the store
  // removed the spoiled entry by itself on the way, as the test never asks for that.
  let spoiled = true;
  const withKey = async () => {
    if (spoiled) throw new Error('invalid key');
    return { data: 'secret' };
  };
  const renewKey = () => {
    spoiled = false;
  };
  start({
    SecureStorage: {
      internalGetItem: withKey,
      internalSetItem: withKey,
      internalRemoveItem: renewKey,
    },
  });
  const { secureStore } = await forms.secureStore();
  expect(await secureStore.read('token')).toBeNull();
  await secureStore.write('token', 'secret');
  expect(await secureStore.read('token')).toBe('secret');

  // Here the removal is refused as well, so there is no way to recover, and the caller must hear
  // of the failure.
  start({ SecureStorage: { internalSetItem: refuse, internalRemoveItem: refuse } });
  const broken = (await forms.secureStore()).secureStore;
  await expect(broken.write('token', 'secret')).rejects.toThrow('refused');
  await expect(broken.delete('token', 'secret')).rejects.toThrow('refused');
});

test('each hiding and each return is told once', async () => {
  const { isShown, onHidden, onVisible } = await forms.lifeCycle();
  const heard: string[] = [];
  const stop = onHidden(() => heard.push('hidden'));
  onVisible(() => heard.push('visible'));
  const told: boolean[] = [];
  // Notes what `isShown` answers inside the callbacks: it must have changed already by the time
  // the hearers are called.
  for (const on of [onHidden, onVisible]) on(() => told.push(isShown()));
  await settled();
  // The first true changes nothing, as the client counts as shown from the start, and the second
  // of the two trues in a row is a repeat. That leaves hidden, visible, hidden.
  for (const isActive of [true, false, true, true, false]) {
    phone.tell('App.appStateChange', { isActive });
  }
  expect(heard).toEqual(['hidden', 'visible', 'hidden']);
  expect(told).toEqual([false, true, false]);
  // Ends the one hearer for hiding. The next true is still heard as "visible", the false after it
  // no longer.
  stop();
  phone.tell('App.appStateChange', { isActive: true });
  phone.tell('App.appStateChange', { isActive: false });
  expect(heard).toEqual(['hidden', 'visible', 'hidden', 'visible']);
});

test('the link that started the client is heard once, later ones at each tap', async () => {
  const link = 'https://example.com/app/?exam=12&j=a%20b#x';
  start({ App: { getLaunchUrl: () => ({ url: link }) } });
  const { onLink, startParameter } = await forms.links();
  // "j" comes back decoded, and "x" is null because it stands in the fragment, not in the query.
  expect(['exam', 'j', 'x'].map(startParameter)).toEqual(['12', 'a b', null]);

  const heard: (string | null)[] = [];
  onLink(() => heard.push(startParameter('exam')));
  await settled();
  // The first event repeats the link of the launch and is passed over. The same link after exam 13
  // counts as a new tap and gives 12 again. The text that is no link is still heard, with no
  // parameter left.
  for (const url of [link, 'https://example.com/app/?exam=13', link, 'no link at all']) {
    phone.tell('App.appUrlOpen', { url });
  }
  expect(heard).toEqual(['13', '12', null]);
});

test('a link opens outside when the phone has an app for it', async () => {
  const { openOutside, startParameter } = await forms.links();
  expect(startParameter('exam')).toBeNull();
  expect(openOutside('https://example.com')).toBe(true);
  expect(openOutside('tg://resolve?domain=a')).toBe(false);
  expect(openOutside('com.example.app')).toBe(false);
  expect(openOutside('javascript:alert(1)')).toBe(false);
  // Four addresses were tried but only two `open` calls went out: the other two got their false
  // without the phone being asked.
  expect(asked()).toEqual(['App.getLaunchUrl', 'outsideLinks.open', 'outsideLinks.open']);
});

test('back goes back, and at the end to the background', async () => {
  const { followBackButton } = await forms.backButton();
  let steps = 1;
  // The first press finds steps at 1 and answers true, the second finds 0 and answers false, which
  // sends the client to the background.
  followBackButton(() => steps-- > 0);
  await settled();
  phone.tell('App.backButton');
  await settled();
  // Before that it leaves the app.
  expect(phone.asked).toEqual([['App.toggleBackButtonHandler', { enabled: true }]]);
  phone.tell('App.backButton');
  await settled();
  expect(asked().at(-1)).toBe('App.minimizeApp');
});

test('the phone watches while an exam runs', async () => {
  const { onExamGuardCall } = await forms.examGuard();
  const heard: string[] = [];
  const stop = onExamGuardCall((method) => heard.push(`1 ${method}`));
  await settled();
  phone.tell('ExamGuard.call', { method: 'onScreenCapture' });
  // A second exam begins before the first has ended.
  const stopSecond = onExamGuardCall((method) => heard.push(`2 ${method}`));
  // The second hearer is still there, so this must not stop the watch: the calls checked below are
  // two starts and no stop.
  stop();
  phone.tell('ExamGuard.call', { method: 'onScreenRecord' });
  await settled();
  expect(asked()).toEqual(['ExamGuard.start', 'ExamGuard.start']);
  stopSecond();
  // Nobody hears any more, so this event must leave no trace in `heard`.
  phone.tell('ExamGuard.call', { method: 'onScreenRecord' });
  await settled();
  expect(heard).toEqual(['1 onScreenCapture', '2 onScreenRecord']);
  expect(asked().at(-1)).toBe('ExamGuard.stop');
});

test('the screen stays on until the last who needs it is done', async () => {
  const { keepAwake } = await forms.awake();
  const [first, second] = [keepAwake(), keepAwake()];
  // One need is left after this, so nothing is sent. Only the second release turns the screen's
  // hold off, which makes three calls and not four.
  first();
  second();
  await settled();
  expect(phone.asked.map(([, options]) => options)).toEqual([
    { on: true },
    { on: true },
    { on: false },
  ]);
});

test('a file goes over the bridge in pieces, and then where the user wants it', async () => {
  let saved = true;
  start({ SaveDialog: { save: () => ({ saved }) } });
  const { saveBytes } = await forms.files();
  // Makes pieces of 300,000, 300,000 and 100,000 bytes. The pattern repeats every 251 bytes, which
  // does not divide the piece size, so pieces in the wrong order would not match.
  const bytes = Uint8Array.from({ length: 700_000 }, (_, at) => at % 251);
  expect(await saveBytes('marksheet-7.csv', bytes)).toBe(true);
  // The last call is the one to save; those before it carry the pieces.
  const pieces = phone.asked.slice(0, -1).map(([, options]) => options as { piece: string });
  expect(pieces).toMatchObject([{ first: true }, { first: false }, { first: false }]);
  const arrived = Buffer.concat(pieces.map(({ piece }) => Buffer.from(piece, 'base64')));
  expect(arrived.equals(bytes)).toBe(true);
  expect(phone.asked.at(-1)).toMatchObject(['SaveDialog.save', { id: 1, name: 'marksheet-7.csv' }]);

  saved = false;
  expect(await saveBytes('empty.csv', new Uint8Array())).toBe(false);
  expect(phone.asked.at(-2)).toMatchObject(['SaveDialog.add', { first: true, piece: '' }]);
});

test('a file is fetched by the phone, which serves it from then on', async () => {
  const fetched = vi.fn(async (_path: string) => new Response('0123'));
  vi.stubGlobal('fetch', fetched);
  // Holds the resolver of the running download, so that the test decides when the phone is done.
  // It does nothing until `download` has been called, hence the wait before the events.
  let end = (_: { path: string }) => {};
  const download = () =>
    new Promise((resolve) => {
      end = resolve;
    });
  start({ KeptFiles: { download } });
  const { keptFiles } = await forms.keptFiles();
  expect(await keptFiles.find('a.pdf')).toBeNull();

  const heard: number[][] = [];
  const line = new AbortController();
  const file = keptFiles.download('https://example.com/a', 'a.pdf', {
    signal: line.signal,
    onProgress: (...now) => heard.push(now),
  });
  await settled();
  phone.tell('KeptFiles.progress', { id: 1, received: 4, total: 10 });
  // Belongs to another download, so its numbers must not show up in `heard`.
  phone.tell('KeptFiles.progress', { id: 2, received: 5, total: 10 });
  // The abort asks the phone to cancel, but here the phone finishes all the same, and the file is
  // then still handed over.
  line.abort();
  end({ path: '/cache/pdfs/a.pdf' });
  expect((await (await file).arrayBuffer()).byteLength).toBe(4);
  expect(fetched).toHaveBeenCalledWith('/cache/pdfs/a.pdf');
  expect(heard).toEqual([[4, 10]]);
  expect(phone.asked).toContainEqual(['KeptFiles.cancel', { id: 1 }]);
});

test('the phone asks for a newer file, and one that it has no room for opens from memory', async () => {
  vi.stubGlobal('fetch', async () => new Response('01234'));
  const full = Object.assign(new Error('full'), { code: 'FULL' });
  // A request for a newer file gets no answer, which `renew` turns into null. An ordinary one
  // fails with the code FULL, and the five bytes then come through `fetch`.
  start({ KeptFiles: { download: (file) => (file.newer ? undefined : Promise.reject(full)) } });
  const { keptFiles } = await forms.keptFiles();
  const download = { signal: new AbortController().signal, onProgress: () => {} };
  expect(await keptFiles.renew('https://example.com/a', 'a.pdf', download)).toBeNull();
  const file = await keptFiles.download('https://example.com/a', 'a.pdf', download);
  expect((await file.arrayBuffer()).byteLength).toBe(5);
});

test('a photo waits on the phone until the client has done with it, also over its end', async () => {
  const owner = '1-7';
  const take = () => {
    // The path serves as a key in `kept`, so the photo outlives the restart and disappears once it
    // is dropped.
    kept['/photos/1-7/1.jpg'] = '';
    return { photos: ['/photos/1-7/1.jpg'] };
  };
  // Passes on just the name, which is all that is checked. `resetModules` leaves such mocks in
  // place, so it also holds after the restart below.
  vi.doMock('./small_photo', () => ({ smallPhoto: async (_: Blob, name: string) => ({ name }) }));
  vi.stubGlobal('fetch', async () => new Response('photo'));
  start({ PhotoPicker: { take } });
  const { camera } = await forms.camera();
  const [photo] = await camera.take({ owner });
  expect((await photo!.read()).name).toBe('1.jpg');
  // The photo still lies on the phone, but this run has received it and must not get it twice.
  expect(await camera.lost({ owner })).toEqual([]);

  start();
  const { camera: later } = await forms.camera();
  // Another owner gets nothing, though a photo is waiting.
  expect(await later.lost({ owner: '1-8' })).toEqual([]);
  const [lost] = await later.lost({ owner });
  // `drop` returns no promise, so the test has to let the bridge settle before it looks.
  lost!.drop();
  await settled();
  expect(kept).toEqual({});
});

test('the clipboard, the installed package and the bars are the phone’s', async () => {
  // A plain object is enough, since the theme is written as a property.
  vi.stubGlobal('localStorage', {});
  vi.stubGlobal('document', { documentElement: { dataset: { theme: 'dark' } } });
  await (await forms.clipboard()).writeClipboard('লেখা');
  expect((await forms.appInfo()).appInfo).toEqual({ version: '1.2.3', build: 45 });
  // The space in front must be gone by the time the colour reaches the phone.
  (await forms.systemBars()).colorSystemBars(' #221f18');
  await settled();
  expect(phone.asked).toEqual([
    ['Clipboard.write', { string: 'লেখা' }],
    ['App.getInfo', {}],
    ['SystemBars.colour', { colour: '#221f18' }],
  ]);
  // Where the page looks for it before the first script is there.
  expect(localStorage.theme_mode).toBe('dark');
});
