import { Bug, FileWarning, Headset, Hourglass, type LucideIcon } from 'lucide-react';
import type { Color } from '../../kit/look/box';
import type { JsonMap } from '../../util/parse';
import { asCount } from '../shared/figures';

/** Work that waits on one page of the console. */
export interface OpenWork {
  label: string;
  icon: LucideIcon;
  color: Color;
  count: number;
  /** What is said besides; empty where there is nothing. */
  note: string;
  /** The page's number. */
  page: number;
}

/** What waits for an administrator, the most urgent first, as the overview's reply tells it. */
export function openWork(reply: JsonMap): OpenWork[] {
  const of = (key: string) => asCount(reply[key]);
  const [open, fresh, aboutQuestions] = [
    of('open_reports'),
    of('new_reports'),
    of('question_reports'),
  ];
  const [unanswered, lately] = [of('unanswered_tickets'), of('errors_24h')];
  const reports = { icon: FileWarning, page: 14 };
  const rows: OpenWork[] = [
    {
      label: 'অপেক্ষমাণ পেমেন্ট',
      icon: Hourglass,
      color: 'orange',
      count: of('pending_requests'),
      note: '',
      page: 7,
    },
    {
      label: 'খোলা টিকিট',
      icon: Headset,
      color: 'blue',
      count: of('open_tickets'),
      note: unanswered > 0 ? `${unanswered} টিতে এখনো জবাব যায়নি` : '',
      page: 13,
    },
    fresh > 0
      ? {
          ...reports,
          label: 'নতুন রিপোর্ট',
          color: 'red',
          count: fresh,
          note: [
            open > fresh && `মোট খোলা ${open} টি`,
            aboutQuestions > 0 && `${aboutQuestions} টি প্রশ্নের`,
          ]
            .filter(Boolean)
            .join(' · '),
        }
      : {
          ...reports,
          label: 'খোলা রিপোর্ট',
          color: 'grey',
          count: open,
          note: 'নতুন নেই · দেখা হয়েছে, সমাধান বাকি',
        },
    {
      label: 'অমীমাংসিত ত্রুটি',
      icon: Bug,
      color: 'purple',
      count: of('unresolved_errors'),
      note: lately > 0 ? `২৪ ঘণ্টায় ${lately} বার ঘটেছে` : '',
      page: 22,
    },
  ];
  // New reports are among the open ones, so they needn't be named here.
  const calls = ['pending_requests', 'open_tickets', 'open_reports', 'unresolved_errors'];
  return calls.some((key) => of(key) > 0) ? rows.filter(({ count }) => count > 0) : [];
}
