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
  /** Whoever has this number gets the seat, also when they register only later. */
  mobile: string | null;
  /** Whose it is: they had its number, or have given its key. From then on a number may change hands. */
  personId: number | null;
  /** The buyer has asked for it as their own; see `seatBuyer`. */
  isForBuyer?: boolean;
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
export const holderOf = (world: World, seat: Seat): Person | undefined =>
  seat.status === 'ACTIVE' ? personOf(world, seat) : undefined;

/** Who has a seat, or will once it is paid for. */
export const personOf = (world: World, seat: Seat): Person | undefined =>
  world.people.find(({ id, mobile }) =>
    seat.personId === null ? mobile === seat.mobile : id === seat.personId,
  );

/** As soon as somebody has the number of a seat, it is theirs: they may change that number later. */
export function giveSeats(world: World): void {
  for (const seat of world.seats) {
    if (seat.personId === null && seat.mobile) seat.personId = personOf(world, seat)?.id ?? null;
  }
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
