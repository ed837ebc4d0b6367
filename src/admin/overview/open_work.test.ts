/*
 * Runs openWork over a table of replies and compares what it returns, written as one line of text
 * for each row of work. The rows of the table name just the counts they are about; the rest comes
 * from NOTHING.
 */
import { expect, test } from 'vitest';
import { openWork } from './open_work';

/**
 * Spread first, so a case's own counts replace these. The errors are given as text here and as a
 * number in the last case.
 */
const NOTHING = { pending_requests: 0, open_tickets: 0, open_reports: 0, unresolved_errors: '0' };

// The case with four new reports expects no work, since new_reports isn't among the counts that
// decide whether there is any.
test.each([
  [{}, []],
  [{ new_reports: 4 }, []],
  [{ pending_requests: 2 }, ['2 অপেক্ষমাণ পেমেন্ট 7']],
  [{ pending_requests: '12a' }, []],
  [{ open_tickets: 3 }, ['3 খোলা টিকিট 13']],
  [{ open_tickets: 3, unanswered_tickets: 1 }, ['3 খোলা টিকিট 13: 1 টিতে এখনো জবাব যায়নি']],
  [{ new_reports: 3, open_reports: 3 }, ['3 নতুন রিপোর্ট 14']],
  [{ new_reports: 3, open_reports: 5 }, ['3 নতুন রিপোর্ট 14: মোট খোলা 5 টি']],
  [
    { new_reports: 3, open_reports: 5, question_reports: 2 },
    ['3 নতুন রিপোর্ট 14: মোট খোলা 5 টি · 2 টি প্রশ্নের'],
  ],
  [{ open_reports: 2 }, ['2 খোলা রিপোর্ট 14: নতুন নেই · দেখা হয়েছে, সমাধান বাকি']],
  [
    { unresolved_errors: 8, errors_24h: 30, new_reports: 1, pending_requests: 1 },
    ['1 অপেক্ষমাণ পেমেন্ট 7', '1 নতুন রিপোর্ট 14', '8 অমীমাংসিত ত্রুটি 22: ২৪ ঘণ্টায় 30 বার ঘটেছে'],
  ],
])('%j calls for %j', (reply, work) => {
  // An empty note adds nothing, not even the colon.
  const told = openWork({ ...NOTHING, ...reply }).map(
    ({ count, label, page, note }) => `${count} ${label} ${page}${note && `: ${note}`}`,
  );
  // Compares the order too, so the last case also holds payments before reports before errors.
  expect(told).toEqual(work);
});
