import { spawnSync } from 'node:child_process';

/** All measures, one after the other: each is told, and at the end which of them fell short. */
const MEASURES = [
  'cold_start',
  'thin_line',
  'long_explanation',
  'exam',
  'question_bank',
  'pdf',
  'ink',
  'photos',
] as const;

const short = MEASURES.filter(
  (name) => spawnSync('tsx', [`bench/${name}.ts`], { stdio: 'inherit', shell: true }).status !== 0,
);
if (short.length > 0) {
  console.log(`\nBeyond their budgets, or broken: ${short.join(', ')}`);
  process.exit(1);
}
