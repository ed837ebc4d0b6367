import { transformSync } from 'oxc-transform-react';
import type { Tree } from './imports';

/**
 * Components and hooks that React's compiler leaves as they are, which it otherwise does without a
 * word: such a one is drawn anew with all that is in it whenever anything around it changes.
 */
export function uncompiled(tree: Tree): string[] {
  return [...tree].flatMap(([file, code]) => {
    if (!/(?<!\.test)\.tsx?$/.test(file)) return [];
    const { errors } = transformSync(file, code, { reactCompiler: { reportDiagnostics: true } });
    return errors.map(({ message, labels }) => {
      const line = code.slice(0, labels[0]?.start).split('\n').length;
      return `${file}:${line}: React's compiler skips this component: ${message}.`;
    });
  });
}
