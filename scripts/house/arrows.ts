import { type Arrow, circles, importsOf, type Tree } from './imports';

/** Whom each folder of `src/` may import from, besides itself. */
const KNOWS: Record<string, readonly string[]> = {
  util: [],
  device: [],
  kit: ['util', 'device'],
  api: ['util', 'device'],
  question_text: ['util', 'device', 'kit'],
  ink: ['util', 'device', 'kit', 'api'],
  resume: ['util', 'device', 'kit', 'api'],
  widgets: ['util', 'device', 'kit', 'api', 'question_text', 'pages'],
};

/** Every other folder is a feature: it knows all of these, and another feature's pages by name. */
const FEATURE_KNOWS = [...Object.keys(KNOWS), 'pages'];

/**
 * Whom a desk of the console may import from, besides `admin/shared/`. What two of them show stands in
 * the lower one; a desk that isn't named here knows no other.
 */
const DESK_KNOWS: Record<string, readonly string[]> = {
  questions: [],
  written: ['questions'],
  exams: ['questions', 'written'],
  courses: ['questions', 'written', 'exams'],
  money: ['courses'],
  reports: ['questions'],
  exam_results: ['questions'],
};

/** They put the client together, and know everyone but the console. */
const KNOW_ALL = ['main', 'pages', 'shell'];

/** Imports that go against the arrows of the house, and circles of files that need each other. */
export function wrongImports(tree: Tree): string[] {
  const arrows = [...tree.keys()]
    .filter((file) => /\.tsx?$/.test(file))
    .flatMap((file) => importsOf(file, tree));
  const faults = arrows.flatMap((arrow) => {
    const fault = faultOf(arrow);
    return fault === null ? [] : [`${arrow.from}:${arrow.line}: ${fault}`];
  });
  const closed = circles(arrows).map(({ closing: { from, line }, files }) => {
    const road = [...files, files[0]].join(' → ');
    return `${from}:${line}: A circle, ${road}: move what they share to a file of its own.`;
  });
  // A file with an Android form is met twice.
  return [...new Set([...faults, ...closed])];
}

function faultOf({ from, to, kind }: Arrow): string | null {
  if (!to.startsWith('src/')) {
    if (/\.test\.tsx?$/.test(from)) return null;
    return `${to} is not part of the client: only tests import it. Move what both need to src/.`;
  }
  const [place, other] = [placeOf(from), placeOf(to)];
  if (other === 'admin') {
    if (place === 'admin') return faultOfDesk(from, to, kind);
    if (from === 'src/pages.ts' && kind === 'later') return null;
    return 'The console is loaded on first use: only pages.ts opens it, by import().';
  }
  const known = KNOWS[place] ?? FEATURE_KNOWS;
  if (place === other || KNOW_ALL.includes(place) || known.includes(other)) return null;
  if (known === FEATURE_KNOWS) {
    return `${place} doesn't know ${other}: open its pages through pages.ts, and move what both need to widgets/ or below.`;
  }
  return `${place} knows ${known.join(', ') || 'nobody'}, not ${other}: move what both need down, or let the caller hand it in.`;
}

/** The console's desks know what stands in `admin/` itself and in `admin/shared/`, and some of them others. */
function faultOfDesk(from: string, to: string, kind: Arrow['kind']): string | null {
  const [desk, other] = [deskOf(from), deskOf(to)];
  if (other === null || other === desk) return null;
  if (from === 'src/admin/pages.ts' && kind === 'later') return null;
  const known = DESK_KNOWS[desk ?? ''] ?? [];
  if (known.includes(other)) return null;
  const who = desk ?? 'The console';
  return `${who} knows ${known.join(', ') || 'no desk'}, not ${other}: open its pages through admin/pages.ts, by import(), and move what both show to the lower desk or to admin/shared/.`;
}

/** "kit" for all that is in `src/kit/`, "pages" for `src/pages.ts` and its test. */
const placeOf = (file: string) => file.split('/')[1]!.replace(/\..*/, '');

function deskOf(file: string): string | null {
  const [, , folder, inside] = file.split('/');
  return inside === undefined || folder === 'shared' ? null : folder!;
}
