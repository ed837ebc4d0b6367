import type { Colour } from '../../kit/look/box';
import type { JsonMap } from '../../util/parse';
import { type PlanKind, planKind } from './plan_titles';

const COLOURS: Record<PlanKind, Colour> = {
  package: 'brand',
  MCQ: 'plan-mcq',
  WRITTEN: 'plan-written',
  course: 'orange',
};

/** The colour that a plan has wherever it is offered. */
export const planColor = (plan: JsonMap): Colour => COLOURS[planKind(plan)];
