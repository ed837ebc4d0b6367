import type { Color } from '../../kit/look/box';
import type { JsonMap } from '../../util/parse';
import { type PlanKind, planKind } from './plan_titles';

const COLOURS: Record<PlanKind, Color> = {
  package: 'brand',
  MCQ: 'plan-mcq',
  WRITTEN: 'plan-written',
  course: 'orange',
};

/** The color that a plan has wherever it is offered. */
export const planColor = (plan: JsonMap): Color => COLOURS[planKind(plan)];
