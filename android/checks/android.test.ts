import { execFileSync, spawnSync } from 'node:child_process';
import {
  existsSync,
  mkdirSync,
  mkdtempSync,
  readdirSync,
  readFileSync,
  rmSync,
  writeFileSync,
} from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { createLogger, loadEnv, type Plugin, resolveConfig } from 'vite';
import { afterAll, beforeAll, describe, expect, test, vi } from 'vitest';
import { onPath } from '../../scripts/browser';
import { standInPhone } from '../../src/device/stand_in_phone';

/** What can be said of the Android app without Android's SDK. */

const JAVA = 'android/app/src/main/java';
const RESOURCES = 'android/app/src/main/res';
const CAPACITOR = 'node_modules/@capacitor/android/capacitor/src/main/java';

/** What the bridge tells the client of the plug-ins. */
interface Bridge {
  PluginHeaders: { name: string; methods: { name: string }[] }[];
}

const filesIn = (folder: string, ending: string) =>
  readdirSync(folder, { recursive: true, encoding: 'utf8' })
    .filter((file) => file.endsWith(ending))
    .map((file) => join(folder, file));

/**
 * Without javac the Java suite is skipped, not failed, so the warning tells why.
 */
const hasJava = onPath('javac') !== undefined;
if (!hasJava) console.warn('No javac here: the Android app’s Java is not checked.');

describe.runIf(hasJava)('the app’s Java', { timeout: 60_000 }, () => {
  let work: string;
  beforeAll(() => {
    work = mkdtempSync(join(tmpdir(), 'android-'));
    for (const api of ['android_api', 'capacitor_api']) {
      const sources = readFileSync(`android/checks/${api}.java`, 'utf8');
      // Cuts before each line that starts with a package declaration and drops what stands before
      // the first. Each file must therefore open with something else, such as a comment: a package
      // line at the very start is not split off and would be dropped too.
      for (const source of sources.split(/^(?=package )/m).slice(1)) {
        // javac looks classes up by package folder, so `package a.b;` is written to `a/b`.
        const folder = join(work, api, ...source.match(/^package (.+);/)![1]!.split('.'));
        mkdirSync(folder, { recursive: true });
        // A public class must lie in a file of its own name. A piece without a public class or
        // interface at the start of a line stops the setup here.
        const name = source.match(/^public .*?(?:class|interface) (\w+)/m)![1];
        writeFileSync(join(folder, `${name}.java`), source);
      }
    }
  });
  afterAll(() => rmSync(work, { recursive: true }));

  const compile = (sources: string[], ...sourcePath: string[]) =>
    spawnSync(
      'javac',
      [
        '-proc:none',
        // Capacitor needs more of Android than stands in for it. Its errors don't count, and must
        // not keep the compiler from ours.
        ...['-XDshould-stop.ifError=FLOW', '-Xmaxerrs', '9999'],
        ...[
          '-d',
          join(work, 'classes'),
          '-sourcepath',
          [join(work, 'android_api'), ...sourcePath].join(':'),
        ],
        ...sources,
      ],
      { encoding: 'utf8' },
    ).stderr;

  test('compiles with Capacitor', () => {
    const sources = filesIn(JAVA, '.java');
    const told = compile(sources, CAPACITOR);
    // Shows that javac ran and reached Capacitor's real sources, whose own errors name this file.
    // Without it, the empty list below could also mean that nothing was compiled.
    expect(told).toContain(`${CAPACITOR}/com/getcapacitor/Plugin.java`);
    // javac starts an error with the path as it was given, so this keeps just the errors in the
    // app's own sources.
    expect(told.split('\n').filter((line) => line.startsWith(JAVA))).toEqual([]);
  });

  /** What a program beside this file prints, which runs a part of the app. */
  function run(check: string, ...args: string[]): string {
    const stubs = join(work, 'capacitor_api');
    expect(compile([`android/checks/${check}.java`], stubs, JAVA, CAPACITOR)).toBe('');
    // Classes found on the source path were compiled into the same folder, so the class path needs
    // no other entry.
    const call = ['-cp', join(work, 'classes'), `com.kelvano.app.${check}`, ...args];
    // What waits for ever must fail.
    const how = { encoding: 'utf8', timeout: 30_000 } as const;
    // The added line break lets the expected templates begin on a line of their own. Blanks at
    // line ends are cut, so a line with nothing after its colon matches.
    return `\n${execFileSync('java', call, how)}`.replace(/ +$/gm, '');
  }

  test('guards an exam as far as each version of Android can', () => {
    // Levels 24 and 33 expect the same lines, with displays alone. Level 34 adds onScreenCapture
    // and 35 also onScreenRecord; without leave to see captures, just onScreenCapture falls away.
    const displaysOnly = (level: number) => `
${level} quiet start:
${level} exam: onExternalDisplay
${level} next exam, all still going on: onExternalDisplay
${level} afterwards:
${level} exam without leave to see captures: onExternalDisplay`;
    expect(run('ExamGuardCheck', '24', '33', '34', '35')).toBe(
      `${displaysOnly(24)}${displaysOnly(33)}
34 quiet start:
34 exam: onScreenCapture onExternalDisplay
34 next exam, all still going on: onExternalDisplay
34 afterwards:
34 exam without leave to see captures: onExternalDisplay
35 quiet start:
35 exam: onScreenCapture onScreenRecord onExternalDisplay
35 next exam, all still going on: onExternalDisplay onScreenRecord
35 afterwards:
35 exam without leave to see captures: onScreenRecord onExternalDisplay
`,
    );
  });

  test('opens one picker at a time, and hands over photos that a browser reads, in order', () => {
    const png = '[PNG, which every browser reads]';
    // The levels differ in the photo taken: 27 hands on the bytes as the phone keeps them, 28 a
    // JPEG. The PNG is the same in both.
    const told = (level: number, photo: string) => `
${level} open [taken], the others {photos=[]} {photos=[]}
${level} taken [${photo}]
${level} chosen ${png}
${level} waiting [${photo}][an older one]${png}
${level} without a photo {photos=[]}`;
    expect(run('PhotoPickerCheck', join(work, 'phones'), '27', '28')).toBe(
      `${told(27, '....ftypheic, as the phone keeps it')}${told(28, 'JPEG 2000 × 1500')}
28 copies, and has answered []
28 afterwards [a slow photo], and has answered the first []
28 half, and still there 3-1000.jpg.part
`,
    );
  });

  test('ends downloads with their page, and keeps them apart', () => {
    expect(run('KeptFilesCheck', join(work, 'downloads'))).toBe(`
first refused, second a.pdf
a.pdf 200000
`);
  });

  test('starts the client anew when the phone takes its memory in sight', () => {
    expect(run('ClientWatchCheck')).toBe(`
seen: anew
beside another app: anew
behind the camera: left
crashed: left
`);
  });

  test('stands beside well-formed XML', () => {
    const files = filesIn('android/app/src', '.xml');
    // An empty list would let the check below pass without reading anything.
    expect(files.length).toBeGreaterThan(5);
    // Given a source file, java compiles and runs it in memory, so this needs nothing from the
    // work folder.
    const { stderr, status } = spawnSync('java', ['android/checks/XmlCheck.java', ...files], {
      encoding: 'utf8',
    });
    expect([status, stderr]).toEqual([0, '']);
  });
});

test('every resource that is named is there', () => {
  const sources = filesIn('android/app/src/main', '.xml').map((file) => readFileSync(file, 'utf8'));
  const named = sources.flatMap((source) => source.match(/@(?!\+|android:)\w+\/[\w.]+/g) ?? []);
  const files = readdirSync(RESOURCES, { recursive: true, encoding: 'utf8' });
  const there = new Set([
    ...files.map((file) => `@${file.replace(/^(\w+)[^/]*\/(\w+)\..*$/, '$1/$2')}`),
    ...sources.flatMap((source) =>
      [...source.matchAll(/<(color|string|style) name="([^"]+)"/g)].map(
        (tag) => `@${tag[1]}/${tag[2]}`,
      ),
    ),
  ]);
  expect(named).toContain('@mipmap/ic_launcher');
  expect(named.filter((name) => !there.has(name))).toEqual([]);
});

test('Gradle runs on the Java that the project is written in', () => {
  const daemon = readFileSync('android/gradle/gradle-daemon-jvm.properties', 'utf8');
  const project = readFileSync('android/app/capacitor.build.gradle', 'utf8');
  expect(daemon).toMatch(/^toolchainVersion=\d+$/m);
  // The line break ends the number; without it, version 1 would also fit `VERSION_17`.
  expect(project).toContain(`VERSION_${/^toolchainVersion=(\d+)$/m.exec(daemon)![1]}\n`);
});

test('settings are read without what people write around them, as the client’s build reads them', () => {
  const build = readFileSync('android/app/build.gradle', 'utf8');
  // Takes the pattern and its replacement from the Gradle script itself, so the table tests no
  // copy. The call must keep this form, and the pattern must mean the same in JavaScript.
  const [, around, inside] = /replaceAll\(\/(.+)\/, '(.+)'\)/.exec(build)!;
  const folder = mkdtempSync(join(tmpdir(), 'settings-'));
  const backend = 'https://a.b/api';
  for (const [written, value] of [
    [backend, backend],
    [`${backend}  `, backend],
    [`"${backend}" `, backend],
    [`'${backend}'`, backend],
    [`${backend} # second`, backend],
    [`"${backend}" # "second"`, backend],
    ['"a # b"', 'a # b'],
    ['', ''],
    [' # none yet', ''],
    ['""', ''],
  ] as const) {
    writeFileSync(join(folder, '.env.android'), `VITE_BACKEND=${written}\n`);
    // A VITE_BACKEND set in the environment wins over the file, so it must be unset here.
    expect(loadEnv('android', folder).VITE_BACKEND, written).toBe(value);
    expect(written.replace(new RegExp(around!), inside!), written).toBe(value);
  }
  rmSync(folder, { recursive: true });
});

test('a backend that only the client’s build knows is told of', async () => {
  const warn = vi.fn();
  const customLogger = { ...createLogger(), warn };
  // Resolves the settings anew each time, so a changed environment counts, and calls the plug-in's
  // last hook by hand instead of bundling.
  const build = async () => {
    const config = await resolveConfig({ customLogger }, 'build', 'android');
    const plugin = config.plugins.find(({ name }) => name === 'linked-backend') as Plugin;
    (plugin.closeBundle as () => void).call({ environment: { config } } as never);
  };
  await build();
  expect(warn).not.toHaveBeenCalled();
  vi.stubEnv('VITE_BACKEND', 'https://other.example/api');
  await build();
  expect(warn).toHaveBeenCalledWith(expect.stringContaining('https://other.example/api'));
  vi.unstubAllEnvs();
});

test('Back leaves the app until the client listens', () => {
  const { plugins } = JSON.parse(readFileSync('capacitor.config.json', 'utf8'));
  expect(plugins.App.disableBackButtonHandler).toBe(true);
  // An update of the plug-in that renames the option would otherwise go unnoticed.
  const [plugin] = filesIn('node_modules/@capacitor/app/android', 'AppPlugin.java');
  expect(readFileSync(plugin!, 'utf8')).toContain('getBoolean("disableBackButtonHandler"');
});

test('what changes around a running page does not start it anew', () => {
  const manifest = readFileSync('android/app/src/main/AndroidManifest.xml', 'utf8');
  // Android recreates an activity on a change that is not listed here, and the page with it. More
  // entries than those below are fine.
  const changes = /configChanges="([^"]+)"/.exec(manifest)![1]!.split('|');
  expect(changes).toEqual(
    expect.arrayContaining(['orientation', 'screenSize', 'uiMode', 'density', 'fontScale']),
  );
});

test('the phone that stands in for tests has what a real one has', () => {
  standInPhone({});
  const { PluginHeaders } = (globalThis as unknown as { Capacitor: Bridge }).Capacitor;
  const sources = [JAVA, 'node_modules/@capacitor', 'node_modules/@aparajita']
    .flatMap((folder) => filesIn(folder, '.java'))
    .map((file) => readFileSync(file, 'utf8'));
  // A plug-in name that no Java source declares leaves source undefined, and its methods then
  // count as missing.
  const calls = PluginHeaders.flatMap(({ name, methods }) => {
    const source = sources.find((text) => text.includes(`@CapacitorPlugin(name = "${name}")`));
    return methods.map((method) => ({ name, method: method.name, source }));
  });
  // Capacitor's Plugin class brings the listener methods itself. For the others, the annotation
  // must stand bare right before the method.
  const missing = calls.filter(
    ({ method, source }) =>
      !/^(add|remove)Listener$/.test(method) &&
      !source?.match(`@PluginMethod\\s+public void ${method}\\(`),
  );
  expect(calls.length).toBeGreaterThan(20);
  expect(missing.map(({ name, method }) => `${name}.${method}`)).toEqual([]);
});

test('the project is as `cap sync` leaves it, and the plug-ins fit together', () => {
  // What it copies; the real one comes from `npm run android`.
  const page = '.cache/android/index.html';
  mkdirSync('.cache/android', { recursive: true });
  if (!existsSync(page)) writeFileSync(page, '<head></head>');

  const project = () => {
    // Lists tracked and new files but no ignored ones. A tracked file that was deleted yields
    // false, and latin1 keeps each byte distinct, so images compare exactly too.
    const list = ['ls-files', '--cached', '--others', '--exclude-standard', '--', 'android'];
    const files = execFileSync('git', list, { encoding: 'utf8' }).trim().split('\n');
    return files.map((file) => [file, existsSync(file) && readFileSync(file, 'latin1')]);
  };
  // Comparing with the state just before the sync, not the last commit, lets uncommitted work
  // pass.
  const before = project();
  const { stdout, stderr, status } = spawnSync('npx', ['cap', 'sync', 'android'], {
    encoding: 'utf8',
  });
  expect(status, stderr).toBe(0);
  expect(stdout + stderr).not.toMatch(/\[warn\]|\[error\]/);
  expect(project()).toEqual(before);
}, 30_000);
