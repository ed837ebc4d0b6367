/*
 * Tests how administrators and teachers are appointed, blocked and removed, by sending requests to
 * the backend and by looking into its world directly. Each test starts a backend of its own and
 * stops it afterwards, because the tests change people, roles and exams. Seeded people act through
 * askers bound to their id, while newly made or newly signed-in ones send the token from their
 * sign-in.
 */
import { afterEach, beforeEach, expect, test } from 'vitest';
import { asList, asMap, type JsonMap } from '../../src/util/parse';
import { DEMO_PASSWORD } from '../accounts/people';
import { type Backend, startBackend } from '../backend';
import { ask, asker } from '../testing';
import { addScript, addWrittenExam } from '../written/add_written';

let backend: Backend;
/**
 * Acts as person 4, an administrator from the start.
 */
let admin: ReturnType<typeof asker<JsonMap>>;
beforeEach(async () => {
  backend = await startBackend();
  admin = asker<JsonMap>(backend, 4);
});
afterEach(() => backend.stop());

/**
 * The default password is the one the tests give to accounts they create; seeded people need
 * `DEMO_PASSWORD` passed in.
 */
const signIn = (identifier: string, password = 'tchr-pw') =>
  ask<JsonMap>(backend, 'POST /auth/login', { identifier, password });

/**
 * Spread into requests that make or remove an administrator, which are refused with 422 without
 * it.
 */
const own = { current_password: DEMO_PASSWORD };

test('nobody becomes an administrator without the password of one, or stays without a code', async () => {
  const { world } = backend;
  const wrong = { user_id: 1, current_password: 'guess' };
  expect((await admin('POST /admin/admins', wrong)).status).toBe(422);
  // Read from the world itself, to show that the refused request changed nothing. The test counts
  // on the first person having id 1.
  expect(world.people[0]!.isAdmin).toBe(false);
  expect((await admin('POST /admin/admins', { ...own, user_id: 1 })).status).toBe(200);
  const mobile = world.people[0]!.mobile;
  // For an administrator the right password is not enough: the reply asks for a code.
  expect(await signIn(mobile, DEMO_PASSWORD)).toMatchObject({ admin_otp_required: true });

  const promoted = asker(backend, 1);
  expect((await promoted('GET /admin/admins')).status).toBe(200);
  // The password is right here, so the refusal can only come from the id being the administrator's
  // own.
  expect((await admin('DELETE /admin/admins/4', own)).status, 'oneself').toBe(422);
  expect((await admin('DELETE /admin/admins/1', {})).status).toBe(422);
  expect((await admin('DELETE /admin/admins/1', own)).status).toBe(200);
  // The same asker got 200 above, so the right to the panel is gone along with the role.
  expect((await promoted('GET /admin/admins')).status).toBe(403);
  expect(await signIn(mobile, DEMO_PASSWORD)).toMatchObject({ user: { is_admin: false } });

  // The mobile is sent with a hyphen, comes back without it and is looked up in Bengali digits
  // below; all three spellings must lead to one account.
  const fresh = { ...own, name: 'রহিমা', mobile: '01711-223344', password: 'tchr-pw' };
  expect(await admin('POST /admin/admins/create', fresh)).toMatchObject({
    admin: { name: 'রহিমা', mobile: '01711223344' },
  });
  expect(await admin('POST /admin/admins/lookup', { contact: '০১৭১১২২৩৩৪৪' })).toMatchObject({
    user: { name: 'রহিমা', is_admin: true },
  });
});

test('a new teacher signs in, and gets the scripts of the exams and courses chosen for them', async () => {
  const { world } = backend;
  const course = world.courses[0]!.id;
  // One exam stands alone and the other belongs to a course, so the queue shows which choice
  // brought in which script.
  const [exam, inCourse] = [addWrittenExam(world), addWrittenExam(world, { courseId: course })];
  for (const written of [exam, inCourse]) {
    addScript(world, written, 1, { pages: 1, status: 'SUBMITTED', submittedAt: world.now() });
  }
  const email = 'rahima@example.com';
  const added = await admin('POST /admin/teachers', { name: 'রহিমা', email, password: 'tchr-pw' });
  expect(added).toMatchObject({ created: true, teacher: { mobile: null, email } });
  const { token, user } = await signIn(email);
  const id = asMap(user).id as number;
  const queue = async () => {
    const reply = await ask<JsonMap>(backend, 'GET /checker/queue', undefined, String(token));
    return asList(reply.events).map((event) => asMap(event).event_id);
  };
  // The scripts are already handed in, so an empty queue here means that a new teacher gets
  // nothing until something is chosen.
  expect(await queue()).toEqual([]);

  const chosen = await admin(`POST /admin/teachers/${id}/exams`, { exam_id: exam.id });
  expect(chosen.exams).toEqual([{ id: exam.id, title: exam.title }]);
  await admin(`POST /admin/teachers/${id}/courses`, { course_id: course });
  expect(await queue()).toEqual([exam.id, inCourse.id]);
  // Taking the course away must leave the exam that was chosen by itself.
  await admin(`POST /admin/teachers/${id}/courses`, { course_id: course, remove: true });
  expect(await queue()).toEqual([exam.id]);
});

test('a blocked teacher is signed out and gives back what they had; later all is as before', async () => {
  const { world } = backend;
  const teacher = world.people.find(({ id }) => id === 3)!;
  const panel = asker<JsonMap>(backend, 3);
  const [first] = asList((await panel('GET /checker/queue')).events).map(asMap);
  // Asking for the next script puts a hold on it, which gives the block below something to
  // release.
  await panel(`GET /checker/next-script?event_id=${first!.event_id}`);
  expect(world.holds).toHaveLength(1);

  await admin('POST /admin/teachers/3/block', { blocked: true, reason: 'ছুটিতে' });
  expect(world.holds).toEqual([]);
  // 401 shows that the old session has ended. After signing in again the answer is 403: the
  // account still works, but it has no access to checking.
  expect((await panel('GET /checker/queue')).status).toBe(401);
  const { user, token } = await signIn(teacher.mobile, DEMO_PASSWORD);
  expect(user).toMatchObject({ is_checker: false });
  const ownQueue = () => ask(backend, 'GET /checker/queue', undefined, String(token));
  expect((await ownQueue()).status).toBe(403);
  const card = async () =>
    asList((await admin('GET /admin/teachers')).teachers)
      .map(asMap)
      .find(({ id }) => id === 3);
  expect(await card()).toMatchObject({ blocked: true, blocked_reason: 'ছুটিতে' });

  await admin('POST /admin/teachers/3/block', { blocked: false });
  // The token from the sign-in during the block now opens the queue, so lifting the block needs no
  // further sign-in. Other exams may be in the queue too, hence the loose match.
  expect(await ownQueue()).toMatchObject({
    status: 200,
    events: expect.arrayContaining([expect.objectContaining({ event_id: first!.event_id })]),
  });
  await admin('DELETE /admin/teachers/3');
  expect(await card()).toBeUndefined();
  // A dismissed teacher must also disappear from the lists of those chosen for single exams.
  expect(world.checkings.flatMap(({ checkerIds }) => checkerIds)).not.toContain(3);
});
