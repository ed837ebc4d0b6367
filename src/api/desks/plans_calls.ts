import type { JsonMap } from '../../util/parse';
import { Api } from '../api';
import { get, post, put, remove } from '../http_client';

/** The console's plans, the payments for them that wait for a decision, and what was sold. */
export const plansCalls = ({ client: { map, list, nothing } }: Api) => ({
  adminPlans: () => list(get('/admin/plans')),
  /** A new plan has no id yet. */
  adminSavePlan: (plan: JsonMap, id: number | null) =>
    nothing(id === null ? post('/admin/plans', plan) : put(`/admin/plans/${id}`, plan)),
  adminDeletePlan: (id: number) => nothing(remove(`/admin/plans/${id}`)),

  adminRequests: () => list(get('/admin/subscription-requests', { status: 'PENDING' })),
  adminDecide: (id: number, approve: boolean) =>
    nothing(post(`/admin/subscription-requests/${id}/decide`, { approve })),

  adminPlanSales: () => map(get('/admin/plan-sales')),
});

export const PlansDeskApi = plansCalls(Api.I);
