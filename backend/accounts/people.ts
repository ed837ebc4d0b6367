import { randomBytes } from 'node:crypto';
import { DAY } from '../labels';
import { add, drop } from '../records';
import type { World } from '../world';
import { hashPassword } from './passwords';

export interface Person {
  id: number;
  name: string;
  /** Empty for a teacher who signs in with an e-mail address. */
  mobile: string;
  email: string | null;
  passwordHash: string;
  isPremium: boolean;
  isAdmin: boolean;
  isChecker: boolean;
  mobileVerified: boolean;
  targetTrackId: number | null;
  joinedAt: number;
  /** When the client last asked for something in their name. */
  lastSeenAt: number | null;
  /** Shut out, by an administrator or for breaking the rules of exams. */
  block: { reason: string | null; at: number } | null;
  /** An administrator who needs a one-time code after the password. */
  needsAdminCode: boolean;
  /** Devices that have passed the administrator's code lately. */
  trustedDevices: { token: string; until: number }[];
}

export interface Session {
  id: number;
  token: string;
  personId: number;
}

/** An administrator whose password was right and whose code is still due. */
export interface AdminChallenge {
  id: number;
  token: string;
  personId: number;
  until: number;
}

export const DEMO_PASSWORD = 'porikkha';

/** The people one can sign in as, by the names that journeys call them. */
export const DEMO_MOBILES = {
  student: '01000000001',
  'second student': '01000000002',
  teacher: '01000000003',
  administrator: '01000000004',
  'administrator with code': '01000000006',
  'second teacher': '01000000005',
};

export type DemoPerson = keyof typeof DEMO_MOBILES;

/** Somebody who has just joined. */
export const newcomer = (
  own: Pick<Person, 'name' | 'mobile' | 'passwordHash' | 'joinedAt'> & Partial<Person>,
): Omit<Person, 'id'> => ({
  email: null,
  isPremium: false,
  isAdmin: false,
  isChecker: false,
  mobileVerified: true,
  targetTrackId: null,
  lastSeenAt: null,
  block: null,
  needsAdminCode: false,
  trustedDevices: [],
  ...own,
});

let demoHash: string | undefined;

export function demoPeople(now: number): Person[] {
  // Hashing is slow on purpose, and a run of journeys makes many worlds.
  demoHash ??= hashPassword(DEMO_PASSWORD);
  const known = { passwordHash: demoHash, joinedAt: now - 90 * DAY };
  const { student, teacher, administrator } = DEMO_MOBILES;
  const people = [
    { name: 'তানিয়া রহমান', mobile: student, email: 'tania@example.com', targetTrackId: 1 },
    { name: 'রাকিব হাসান', mobile: DEMO_MOBILES['second student'], isPremium: true },
    { name: 'শাহানা পারভীন', mobile: teacher, isChecker: true },
    { name: 'কামরুল ইসলাম', mobile: administrator, email: 'kamrul@example.com', isAdmin: true },
  ];
  return people.map((own, index) => ({ id: index + 1, ...newcomer({ ...known, ...own }) }));
}

export const isBlocked = ({ block }: Person): boolean => block !== null;

export const newToken = () => randomBytes(24).toString('base64url');

export function startSession(world: World, person: Person): Session {
  return add(world.sessions, { token: newToken(), personId: person.id });
}

export function endSessions(world: World, person: Person): void {
  drop(world.sessions, ({ personId }) => personId === person.id);
}

/**
 * One form for a mobile number or e-mail address: blanks, dashes and the country's prefix make no
 * difference. Bengali digits are the client's to turn into those of a number.
 */
export function contactOf(typed: string): string {
  const text = typed.trim().toLowerCase();
  return text.includes('@') ? text : text.replace(/[\s-]/g, '').replace(/^\+?88(?=01)/, '');
}

export function personByContact(world: World, contact: string): Person | undefined {
  if (!contact) return undefined;
  return world.people.find(({ mobile, email }) => mobile === contact || email === contact);
}
