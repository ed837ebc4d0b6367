import { add } from '../records';
import type { World } from '../world';

export interface TicketMessage {
  id: number;
  personId: number;
  byTeam: boolean;
  body: string;
  at: number;
}

/** A student's question to the support team, and what was said about it. */
export interface Ticket {
  id: number;
  personId: number;
  subject: string;
  category: string;
  status: string;
  messages: TicketMessage[];
  /** How many of the messages the student has seen, and when last. */
  seen: number;
  seenAt: number | null;
  /** Answers that went out by SMS too. */
  smsCopies: string[];
}

export function openTicket(
  world: World,
  own: Pick<Ticket, 'personId' | 'subject' | 'category'>,
  body: string,
): Ticket {
  const rest = { status: 'OPEN', messages: [], seen: 0, seenAt: null, smsCopies: [] };
  const ticket = add<Ticket>(world.tickets, { ...own, ...rest });
  say(world, ticket, { personId: own.personId, byTeam: false, body });
  return ticket;
}

/** A student's message waits for the team; the team's answers it. */
export function say(
  world: World,
  ticket: Ticket,
  message: Pick<TicketMessage, 'personId' | 'byTeam' | 'body'>,
): void {
  add(ticket.messages, { ...message, at: world.now() });
  ticket.status = message.byTeam ? 'ANSWERED' : 'OPEN';
}

/** The student has the thread before them. The team hears of it once it has said something there. */
export function see(world: World, ticket: Ticket): void {
  ticket.seen = ticket.messages.length;
  if (ticket.messages.some(({ byTeam }) => byTeam)) ticket.seenAt = world.now();
}

/** One that was answered and not read yet. */
export function demoTickets(now: number): Ticket[] {
  const message = { at: now - 2 * 3600_000, id: 1, personId: 2, byTeam: false };
  return [
    {
      id: 1,
      personId: 2,
      subject: 'পেমেন্ট করেছি, কোর্স খোলেনি',
      category: 'PAYMENT',
      status: 'ANSWERED',
      messages: [
        { ...message, body: 'বিকাশে টাকা পাঠিয়েছি গতকাল রাতে। কোর্স এখনো বন্ধ দেখাচ্ছে।' },
        {
          ...message,
          id: 2,
          at: now - 1800_000,
          personId: 4,
          byTeam: true,
          body: 'ধন্যবাদ। ট্রানজ্যাকশন আইডিটা এখানে লিখে পাঠান, আমরা মিলিয়ে খুলে দিচ্ছি।',
        },
      ],
      seen: 1,
      seenAt: null,
      smsCopies: [],
    },
  ];
}
