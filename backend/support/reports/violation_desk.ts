/*
 * Shows the team the events in which exam rules were broken, takes its verdict on them, and lists
 * and lifts blocks on accounts. A verdict goes through `review`, and lifting a block from the list
 * goes through `unblock`, so those two decide what else changes. An event belongs to a person or a
 * guest, and `eventReply` brings both into one shape.
 */
import { isBlocked, type Person } from '../../accounts/people';
import { type IntegrityEvent, offencesOf } from '../../exams/integrity';
import { eventLabels, review, unblock } from '../../exams/integrity_review';
import { dateLabel, spanLabel } from '../../labels';
import { recordById } from '../../records';
import { refuse } from '../../refusal';
import { adminFamily, body, text } from '../../request';
import type { World } from '../../world';

/** What exams were broken off for, and who was shut out over it. */
export const violationDesk = adminFamily();

violationDesk.get('/violations', (c) => {
  const { world } = c.var;
  const status = c.req.query('status');
  // Nothing came of the others, and nobody was told.
  const events = world.integrityEvents.filter(({ action }) => action !== 'IGNORED');
  const reply = eventReply(world);
  // `open_count` covers all events that were not ignored, whatever status was asked for, so it
  // stays the same while the list is filtered.
  return c.json({
    items: events
      .filter(({ review }) => !status || review === status)
      .map(reply)
      .toReversed(),
    open_count: events.filter(({ review }) => review === 'OPEN').length,
    blocked_users: world.people.filter(isBlocked).length,
  });
});

violationDesk.post('/violations/:id/review', async (c) => {
  const { world } = c.var;
  const event = recordById(world.integrityEvents, c.req.param('id'), 'ঘটনাটি আর নেই।');
  const { review_status, admin_note, unblock_user } = await body(c);
  if (review_status !== 'WAIVED' && review_status !== 'UPHELD') {
    refuse(422, 'মাফ না বহাল, তা বোঝা যায়নি।');
  }
  // An empty note becomes undefined, so that `review` can tell that no note was given.
  review(world, event, review_status, text(admin_note) || undefined);
  const person = world.people.find(({ id }) => id === event.personId);
  // A verdict alone does not lift the block in this route; the body must ask for it with a literal
  // true. Events of guests find no person and skip this step.
  if (person && unblock_user === true) person.block = null;
  return c.json(eventReply(world)(event));
});

violationDesk.get('/users/blocked', (c) => {
  const { world } = c.var;
  // `filter` makes a new array, so sorting it leaves the order of `world.people` alone. It also
  // lets through only blocked people, on which the `block!` here and below depends.
  const blocked = world.people.filter(isBlocked).sort((a, b) => b.block!.at - a.block!.at);
  return c.json({
    items: blocked.map((person) => ({
      id: person.id,
      name: person.name,
      mobile: person.mobile,
      blocked_reason: person.block!.reason,
      blocked_label: `${dateLabel(person.block!.at)} থেকে`,
      countable: offencesOf(world, { personId: person.id, guestId: null }).length,
    })),
  });
});

violationDesk.post('/users/:id/block', async (c) => {
  const { world } = c.var;
  const person: Person = recordById(world.people, c.req.param('id'), 'অ্যাকাউন্টটি আর নেই।');
  // Only a literal false is accepted, so a body without `blocked` is refused as well and cannot
  // lift a block by accident.
  if ((await body(c)).blocked !== false) refuse(422, 'এখান থেকে শুধু ব্লক তোলা যায়।');
  return c.json({ id: person.id, blocked: false, waived_count: unblock(world, person) });
});

/**
 * The lookups are built once and serve every event of a list. A person is preferred to a guest for
 * the name and mobile, and if neither is found the name is empty and the mobile null.
 */
const eventReply = (world: World) => {
  const people = new Map(world.people.map((person) => [person.id, person]));
  const guests = new Map(world.guests.map((guest) => [guest.id, guest]));
  const exams = new Map(world.exams.map((exam) => [exam.id, exam]));
  return (event: IntegrityEvent) => {
    const person = people.get(event.personId ?? 0);
    const who = person ?? guests.get(event.guestId ?? 0);
    // Details have no fixed shape, so the type is checked before reckoning: 240 seconds become
    // 240000 milliseconds for `spanLabel`, and anything but a number gives a null label.
    const seconds = event.details.seconds_into_exam;
    return {
      id: event.id,
      action: event.action,
      ...eventLabels(event),
      review_status: event.review,
      name: who?.name ?? '',
      mobile: who?.mobile ?? null,
      is_guest: event.guestId !== null,
      ...(person && { user_id: person.id }),
      exam: exams.get(event.examId)?.title ?? null,
      exam_event_id: event.examId,
      into_exam_label: typeof seconds === 'number' ? `শুরুর ${spanLabel(seconds * 1000)} পরে` : null,
      offence_no: event.offenceNo,
      platform: text(event.details.platform) || null,
      admin_note: event.note || null,
    };
  };
};
