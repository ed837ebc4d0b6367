/*
 * Runs the calls of `plansCalls` against scripted replies; a row gives the expected request, the
 * call and, where it matters, the reply and the expected result or error.
 */
import { testCalls } from '../scripted';
import { plansCalls } from './plans_calls';

/**
 * Null counts as a value and must reach the body as `"original_price":null`.
 */
const plan = { name: 'n', original_price: null };
/**
 * An undefined field disappears when the body becomes JSON, leaving `{"name":"n"}`.
 */
const cleared = { name: 'n', original_price: undefined };

// biome-ignore format: one call a line
testCalls(plansCalls, [
  ['GET /admin/plans', (api) => api.adminPlans(), [{ id: 7 }], [{ id: 7 }]],
  ['GET /admin/plans', (api) => api.adminPlans(), {}, TypeError],
  ['POST /admin/plans {"name":"n","original_price":null}', (api) => api.adminSavePlan(plan, null), 'ok', undefined],
  ['PUT /admin/plans/7 {"name":"n"}', (api) => api.adminSavePlan(cleared, 7), 'ok', undefined],
  ['DELETE /admin/plans/7', (api) => api.adminDeletePlan(7), 'ok', undefined],
  ['GET /admin/subscription-requests?status=PENDING', (api) => api.adminRequests(), [], []],
  ['POST /admin/subscription-requests/4/decide {"approve":false}', (api) => api.adminDecide(4, false), 'ok', undefined],
  ['GET /admin/plan-sales', (api) => api.adminPlanSales()],
]);
