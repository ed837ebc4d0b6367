/*
 * Feeds small made-up sources to six checks that read code as text, and compares the faults they
 * name with what each case expects. treeOf turns paths and texts into the map that a check takes,
 * and the check answers a list of messages. Each case wants either an empty list or exactly one
 * message, so a fault that is named twice fails as well. The quiet cases mark where a rule ends.
 */
import { expect, test } from 'vitest';
import { wrongImports } from './arrows';
import { meetingClasses } from './class_names';
import { uncompiled } from './compiled';
import { lostPromises } from './lost_promises';
import { openTables } from './tables';
import { wideStyles } from './wide_styles';

const treeOf = (files: Record<string, string>) => new Map(Object.entries(files));

/**
 * Gives the imports below something to lead to: importsOf tries its endings on a path and takes
 * what the tree has. The texts are empty, so none of these files brings an import of its own.
 */
const FILES = {
  'src/util/digits.ts': '',
  'src/kit/fields/field.tsx': '',
  'src/api/calls/exams.ts': '',
  'src/device/files.ts': '',
  'src/device/files.android.ts': '',
  'src/exam/exam_screen.tsx': '',
  'src/shell/root_screen.tsx': '',
  'src/pages.ts': '',
  'src/admin/pages.ts': '',
  'src/admin/frame.tsx': '',
  'src/admin/shared/row.tsx': '',
  'src/admin/money/money_screen.tsx': '',
  'src/admin/questions/editor/question_editor.tsx': '',
  'src/admin/courses/course_card.tsx': '',
};

test.each([
  ['src/kit/fields/more/day.ts', "import { exams } from '../../../api/calls/exams';", 'kit knows'],
  ['src/kit/fields/day.ts', "import {\n  a,\n  b,\n} from '../../api/calls/exams';", 'kit knows'],
  ['src/kit/day.ts', "export * from '../api/calls/exams';", 'kit knows'],
  ['src/kit/day.ts', "import type { Exam } from '../api/calls/exams';", 'kit knows'],
  ['src/kit/day.ts', "type Exams = typeof import('../api/calls/exams');", 'kit knows'],
  ['src/kit/day.ts', "import { digits } from '../util/digits';", null],
  ['src/util/dates.ts', "import { files } from '../device/files';", 'util knows nobody'],
  ['src/results/parts/a.ts', "import '../../exam/exam_screen';", 'through pages.ts'],
  ['src/results/parts/a.ts', "await import('../../exam/exam_screen');", 'through pages.ts'],
  ['src/results/parts/a.ts', "import { ExamScreen } from '../../pages';", null],
  ['src/results/parts/a.ts', "import '../../shell/root_screen';", "doesn't know shell"],
  ['src/results/a.ts', "import { world } from '../../backend/world';", 'only tests'],
  ['src/results/a.test.ts', "import { world } from '../../backend/world';", null],
  ['src/results/a.ts', "import { Frame } from '../admin/frame';", 'only pages.ts'],
  ['src/pages.ts', "import { Frame } from './admin/frame';", 'only pages.ts'],
  ['src/pages.ts', "lazyPage(async () => (await import('./admin/frame')).Frame);", null],
  ['src/admin/people/a.tsx', "import '../money/money_screen';", 'people knows no desk'],
  ['src/admin/frame.tsx', "import './money/money_screen';", 'The console knows no desk'],
  ['src/admin/courses/a.tsx', "import '../questions/editor/question_editor';", null],
  ['src/admin/money/a.tsx', "import '../courses/course_card';", null],
  ['src/admin/money/a.tsx', "import '../questions/editor/question_editor';", 'money knows courses'],
  ['src/admin/questions/a.tsx', "import '../courses/course_card';", 'questions knows no desk'],
  ['src/admin/questions/a.tsx', "import('../courses/course_card');", 'questions knows no desk'],
  ['src/admin/people/a.tsx', "import '../shared/row';\nimport '../pages';", null],
  ['src/admin/pages.ts', "import('./money/money_screen');", null],
])('%s: %s', (file, text, fault) => {
  // The spread puts the file under test last, so a row on src/pages.ts replaces the empty one.
  const faults = wrongImports(treeOf({ ...FILES, [file]: text }));
  // One fault is wanted even for '../device/files', which leads to both files.ts and
  // files.android.ts.
  expect(faults).toEqual(fault === null ? [] : [expect.stringContaining(fault)]);
});

test('files that need each other in a circle are named, with the import that closes it', () => {
  const files = {
    'src/kit/a.ts': "import { b } from './parts/b';",
    'src/kit/parts/b.ts': "// b\nimport { c } from '../c';",
    'src/kit/c.tsx': "\n\nexport { a } from './a';",
  };
  expect(wrongImports(treeOf(files))).toEqual([
    expect.stringMatching(/^src\/kit\/c\.tsx:3: .*a\.ts → .*b\.ts → .*c\.tsx → .*a\.ts:/),
  ]);
  // The circle is followed through arrows of kind 'now' only; these two are 'type' and 'later'.
  for (const harmless of ["import type { A } from './a';", "const a = () => import('./a');"]) {
    expect(wrongImports(treeOf({ ...files, 'src/kit/c.tsx': harmless }))).toEqual([]);
  }
});

test('what an Android form needs closes a circle as well', () => {
  // links.ts is empty, so the circle exists only through links.android.ts, to which './links'
  // leads as well.
  const files = {
    'src/device/links.ts': '',
    'src/device/links.android.ts': "import { open } from './opener';",
    'src/device/opener.ts': "import { links } from './links';",
  };
  expect(wrongImports(treeOf(files))).toHaveLength(1);
});

// A second file may name .card where its own class stands in the same selector, as in the rows
// with .own. Without one it restyles what src/a.css holds, however deep the brackets go.
test.each([
  ['.card { color: red }', '.card belongs to src/a.css'],
  ['@media print { .card[hidden] { color: red } }', '.card belongs to src/a.css'],
  ['.card > .title { color: red }', '.card belongs to src/a.css'],
  ['.own {} .card:is([hidden], :has(.title:is(a, b))) {}', '.card belongs to src/a.css'],
  ['@keyframes turn { to { opacity: 0 } }', '@keyframes turn belongs to src/a.css'],
  ['.own { & > .card { color: red } }', null],
  ['.card:has(> .own) { color: red }', null],
  ['/* .card {} */ .own::before { content: ".card {" }', null],
])('a second file says: %s', (css, fault) => {
  const first = '.card { color: blue } .card > .title { margin: 0 } @keyframes turn { from {} }';
  const faults = meetingClasses(treeOf({ 'src/a.css': first, 'src/b.css': css }));
  expect(faults).toEqual(fault === null ? [] : [expect.stringContaining(`src/b.css:1: ${fault}:`)]);
});

test("a component that React's compiler skips is named", () => {
  // The words go right behind the prop's name: ' = <br />' becomes a default value made of JSX,
  // and '' leaves the same component without one.
  const component = (words: string) =>
    `/** One. */\nexport function Card({ a${words} }) { return <p>{a}</p>; }`;
  const faults = uncompiled(
    treeOf({ 'src/a.tsx': component(' = <br />'), 'src/b.tsx': component('') }),
  );
  expect(faults).toEqual([expect.stringContaining('src/a.tsx:2: ')]);
});

// In the second row the braces of the `if` are counted, so the handler is read on to its third
// line. In the third, onSaved is no press, and in the fourth page.push is among the calls that
// need no waiting.
test.each([
  ['onPress={() => void save()}', 'of save.'],
  ['onPress={() => {\n  if (a) { b(); }\n  void page.attempt(save);\n}}', 'a.tsx:3: '],
  ['onPress={save} onSaved={() => void list.renew()}', null],
  ['onPress={() => void page.push(<Screen />)}', null],
])('a press that hides its work: %s', (press, fault) => {
  const faults = lostPromises(treeOf({ 'src/a.tsx': `<Button ${press}>` }));
  expect(faults).toEqual(fault === null ? [] : [expect.stringContaining(fault)]);
});

// What counts is a capitalised table indexed with asText(…), even over a line break, or one typed
// with any string as its key. A Map or a narrower key type is fine.
test.each([
  ['const label = LABELS[asText(row.status)];', true],
  ['const { icon } = LABELS[\n  asText(row.status) as Status\n];', true],
  ["const LABELS: Record<string, string> = { A: 'a' };", true],
  ["const LABELS = new Map<string, string>([['A', 'a']]);", false],
  ['const names = [asText(row.name), LABELS.get(asText(row.status))];', false],
  ["const LABELS: Record<Status, string> = { A: 'a' };", false],
])('a table in which every text is found: %s', (code, isOpen) => {
  expect(openTables(treeOf({ 'src/a.tsx': code }))).toHaveLength(Number(isOpen));
});

test.each([
  ['.a:has(.b, > .c:focus) ~ .d', false],
  ['.a:is([data-on], :has(.b:is(:focus, :autofill))) legend', false],
  ['.a > :has(> .b)', false],
  ['.a:has([data-on])', true],
  ['.a:has(:checked)', true],
  ['.a:has(.b:not(.c) > .d)', true],
  ['.a:has(.b) > *', true],
  ['.a,\n.b:has(.c) > :has(.d)', true],
])('a style that is worked out with every change is found: %s', (selector, isWide) => {
  // The :has([no]) in the comment would make every row wide if comments were read as selectors.
  const css = `/* :has([no]) */\n${selector} {\n  color: red;\n}`;
  expect(wideStyles(treeOf({ 'src/a.css': css }))).toHaveLength(Number(isWide));
});
