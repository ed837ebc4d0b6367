import { Hono } from 'hono';
import { cors } from 'hono/cors';
import { account } from './families/account';
import { adminCode } from './families/admin_code';
import { appLocks } from './families/app_locks';
import { examCatalogue } from './families/exam_catalogue';
import { examHub } from './families/exam_hub';
import { examInvite } from './families/exam_invite';
import { examResults } from './families/exam_results';
import { examSitting } from './families/exam_sitting';
import { examTalk } from './families/exam_talk';
import { failureReports } from './families/failure_reports';
import { notifications } from './families/notifications';
import { offers } from './families/offers';
import { problemReports } from './families/problem_reports';
import { profile } from './families/profile';
import { promos } from './families/promos';
import { questionMarks } from './families/question_marks';
import { registration } from './families/registration';
import { releases } from './families/releases';
import { streak } from './families/streak';
import { ticketDesk } from './families/ticket_desk';
import { tickets } from './families/tickets';
import type { Faults } from './faults';
import { Refusal } from './refusal';
import type { Env } from './request';
import type { World } from './world/world';

const FAMILIES = [
  account,
  adminCode,
  appLocks,
  examCatalogue,
  examHub,
  examInvite,
  examResults,
  examSitting,
  examTalk,
  failureReports,
  notifications,
  offers,
  problemReports,
  profile,
  promos,
  questionMarks,
  registration,
  releases,
  streak,
  ticketDesk,
  tickets,
];

/** Everything under /api. A packaged client has an origin of its own, so any may call. */
export function api(world: World, faults: Faults): Hono<Env> {
  const app = new Hono<Env>();
  app.use(cors(), faults.strike, (c, next) => {
    c.set('world', world);
    return next();
  });
  for (const family of FAMILIES) app.route('/', family);
  app.notFound((c) => c.json({ message: 'এই ঠিকানায় কিছু নেই।' }, 404));
  app.onError((error, c) => {
    if (error instanceof Refusal) return c.json(error.body, error.status);
    console.error(error);
    return c.json({ message: 'সার্ভারে সমস্যা হয়েছে।' }, 500);
  });
  return app;
}
