import { readdirSync, readFileSync } from 'node:fs';
import { wrongImports } from './house/arrows';
import { meetingClasses } from './house/class_names';
import { uncompiled } from './house/compiled';
import { lostPromises } from './house/lost_promises';
import { openTables } from './house/tables';
import { wideStyles } from './house/wide_styles';

/**
 * What neither the compiler nor the linter tells: who may import whom, whose a class name is, which
 * components React's compiler skips, which presses hide their work, which tables answer to any text, and
 * which styles slow all down.
 */
const files = readdirSync('src', { recursive: true, encoding: 'utf8' })
  .filter((file) => /\.(tsx?|css)$/.test(file))
  .map((file) => `src/${file.replaceAll('\\', '/')}`)
  .sort();
const tree = new Map(files.map((file) => [file, readFileSync(file, 'utf8')]));

const checks = [wrongImports, meetingClasses, uncompiled, lostPromises, openTables, wideStyles];
const faults = checks.flatMap((check) => check(tree));
for (const fault of faults) console.error(fault);
if (faults.length > 0) process.exit(1);
console.log(
  `Imports, class names, components, presses, tables and styles are in order in ${files.length} files.`,
);
