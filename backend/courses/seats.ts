import { randomInt } from 'node:crypto';
import type { Person } from '../accounts/people';
import { add } from '../records';
import type { World } from '../world';

/** What a purchase opens: the course, for one person. */
export interface Seat {
  id: number;
  purchaseId: number;
  courseId: number;
  /** As the buyer counts them. */
  seatNo: number;
  /** Who signs in with this number has the seat, also when they register only later. */
  mobile: string | null;
  /** Who has given its key. */
  personId: number | null;
  code: string;
  /** Before the payment was looked at; after; and where it was refused. */
  status: 'PENDING' | 'ACTIVE' | 'REVOKED';
  /** When its payment was approved. */
  activatedAt?: number;
}

const LETTERS = 'ABCDEFGHJKLMNPQRSTUVWXYZ23456789';
const letters = (count: number) =>
  Array.from({ length: count }, () => LETTERS[randomInt(LETTERS.length)]).join('');

export const addSeat = (world: World, own: Omit<Seat, 'id' | 'personId' | 'code'>): Seat =>
  add<Seat>(world.seats, { ...own, personId: null, code: `KV-${letters(4)}-${letters(4)}` });

/** Nobody has a seat before it is paid for. */
export function holderOf(world: World, seat: Seat): Person | undefined {
  if (seat.status !== 'ACTIVE') return undefined;
  return world.people.find(({ id, mobile }) =>
    seat.personId === null ? mobile === seat.mobile : id === seat.personId,
  );
}

export const seatOf = (world: World, courseId: number, person: Person): Seat | undefined =>
  world.seats.find((seat) => seat.courseId === courseId && holderOf(world, seat) === person);

/** Those that this person has bought of a course, for whomever. */
export function boughtSeats(world: World, courseId: number, person: Person): Seat[] {
  const own = world.coursePurchases.filter(({ personId }) => personId === person.id);
  return world.seats.filter(
    (seat) => seat.courseId === courseId && own.some(({ id }) => id === seat.purchaseId),
  );
}
