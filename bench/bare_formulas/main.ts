import { drawFormula } from '../../src/question_text/formula_library';

/** How long the formula library alone takes for these. */
const millisecondsFor = (formulas: string[]): number => {
  const start = performance.now();
  for (const formula of formulas) drawFormula(formula);
  return performance.now() - start;
};

Object.assign(window, { millisecondsFor });
