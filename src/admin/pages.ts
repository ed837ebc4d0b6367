/*
 * Holds the table of the console's pages and the screens that its desks open. GROUPS is the whole
 * table; OPEN_GROUPS is derived from it once, when this module loads, first by dropping the pages
 * without a view and then the groups that this leaves empty. In the other order, a group whose
 * pages all lack a view would stay behind as a bare heading. Each view and screen is given a
 * function that imports a module and picks one export by name, so this module has no static import
 * of any desk.
 */
import {
  Archive,
  Award,
  BadgeAlert,
  Banknote,
  Bug,
  CalendarPlus,
  ChartPie,
  ClipboardCheck,
  Download,
  FilePenLine,
  Flag,
  FolderKanban,
  Folders,
  GalleryHorizontalEnd,
  Headset,
  Inbox,
  Landmark,
  LayoutDashboard,
  ListPlus,
  Lock,
  type LucideIcon,
  Megaphone,
  MessageSquareText,
  ReceiptText,
  Settings,
  ShieldCheck,
  ShieldUser,
  Store,
  UserCheck,
  UserSearch,
  Users,
} from 'lucide-react';
import { type LazyPage, lazyPage } from '../kit/page/lazy_page';
import { resumablePage } from '../resume/resumable';
import type { AdminAlerts } from './alerts';

/**
 * The console's pages, in the groups and the order of its menu.
 *
 * A desk is added by one line: its page's `view`, a `lazyPage` that needs no props and shows a
 * `DeskPage`, or another `embedded` `Page`. Menu, finder, badges and the page that opens after a
 * restart follow; of a page without a view nothing is seen anywhere. The screens that a desk opens
 * stand below the table, under the desk's name; the names of those that come back after a restart
 * begin with "admin.".
 */
export interface ConsolePage {
  /**
   * The page's number, by which other pages lead to it and devices remember which one was open. It never
   * changes.
   */
  number: number;
  /**
   * Shown on the page's button. It needn't be unique, even beside the groups: page 1 and group 4
   * share one, and so do page 20 and group 6. Code that has to tell pages apart must use the
   * number.
   */
  label: string;
  /**
   * The component itself, not a drawn element, so that whoever shows it can set the size;
   * PageButton draws it at 16.
   */
  icon: LucideIcon;
  /** Words by which people may search for the page, besides its label and its group's. */
  keywords: string;
  /** The count that the page's badge shows. */
  badge?: keyof AdminAlerts;
  /**
   * Optional, so a page can keep its number in the table before it can be opened. The props are
   * typed as a bare object because the table's pages are opened alike, with nothing of their own
   * passed in. A module's export must be named exactly in the function, and it doesn't always
   * follow the file's name: admins_tab gives AdminTeamTab.
   */
  view?: LazyPage<object>;
}

/**
 * A heading with its pages. PageFinder draws one section for each group and uses the group's
 * number as its key, so no two groups may share a number.
 */
export interface ConsoleGroup {
  /** The group's place in the menu. */
  number: number;
  /**
   * Stands above the group's pages in the finder and counts in the search for each of them.
   */
  label: string;
  /**
   * Drawn by the finder beside the label, smaller than a page's own title icon would be, at 14.
   */
  icon: LucideIcon;
  /**
   * Shown in the order of this list, not by number: the group numbered 2 runs 2, 11, 9, 10, 3, 17,
   * 26. A page can therefore move within its group, or to another one, and keep its number.
   */
  pages: readonly ConsolePage[];
}

/**
 * Group numbers and page numbers are counted apart: page 7 stands in group 1, while group 7 holds
 * page 25. The pages use up 0 to 26 without a gap, so the next new one takes 27. Numbers are also
 * written out elsewhere, and must agree with these: openWork leads to 7, 13, 14 and 22, the same
 * four pages that have a badge here, and QuickLinks leads to 11, 9, 21, 24, 1 and 12.
 */
export const GROUPS: readonly ConsoleGroup[] = [
  {
    number: 0,
    label: 'হোম',
    icon: LayoutDashboard,
    pages: [
      {
        number: 0,
        label: 'সারসংক্ষেপ',
        icon: ChartPie,
        keywords: 'হোম ড্যাশবোর্ড আয় dashboard',
        view: lazyPage(async () => (await import('./overview/overview_tab')).OverviewTab),
      },
    ],
  },
  {
    number: 1,
    label: 'জমা কাজ',
    icon: Inbox,
    pages: [
      {
        number: 7,
        label: 'পেমেন্ট অনুমোদন',
        icon: ShieldCheck,
        keywords: 'টাকা approve কোর্স খোলা',
        badge: 'pending',
        view: lazyPage(async () => (await import('./plans/approvals_tab')).ApprovalsTab),
      },
      {
        number: 13,
        label: 'সাপোর্ট',
        icon: Headset,
        keywords: 'টিকিট support মেসেজ',
        badge: 'tickets',
        view: lazyPage(async () => (await import('./support/support_tab')).SupportTab),
      },
      {
        number: 14,
        label: 'রিপোর্ট',
        icon: Flag,
        keywords: 'নালিশ report মন্তব্য',
        badge: 'newReports',
        view: lazyPage(async () => (await import('./reports/reports_tab')).ReportsTab),
      },
    ],
  },
  {
    number: 2,
    label: 'পরীক্ষা',
    icon: FilePenLine,
    pages: [
      {
        number: 2,
        label: 'কোর্স',
        icon: FolderKanban,
        keywords: 'course প্যাকেজ',
        view: lazyPage(async () => (await import('./courses/list/courses_tab')).CoursesTab),
      },
      {
        number: 11,
        label: 'নতুন পরীক্ষা',
        icon: CalendarPlus,
        keywords: 'exam পরীক্ষা তৈরি সময়',
        view: lazyPage(
          async () => (await import('./exams/creator/exam_creator_tab')).ExamCreatorTab,
        ),
      },
      {
        number: 9,
        label: 'প্রশ্ন যোগ',
        icon: ListPlus,
        keywords: 'question word docx csv আপলোড mcq',
        view: lazyPage(
          async () => (await import('./questions/adding/bulk_questions_tab')).BulkQuestionsTab,
        ),
      },
      {
        number: 10,
        label: 'প্রশ্নব্যাংক',
        icon: Archive,
        keywords: 'question প্রশ্ন সম্পাদনা এডিট',
        view: lazyPage(
          async () => (await import('./questions/bank/question_bank_tab')).QuestionBankTab,
        ),
      },
      {
        number: 3,
        label: 'ফলাফল',
        icon: ClipboardCheck,
        keywords: 'result মেধা র‍্যাঙ্ক মার্ক নম্বর',
        view: lazyPage(
          async () => (await import('./exam_results/exam_results_tab')).ExamResultsTab,
        ),
      },
      {
        number: 17,
        label: 'ডকুমেন্টস',
        icon: Folders,
        keywords: 'pdf নোট document',
        view: lazyPage(async () => (await import('./documents/documents_tab')).DocumentsTab),
      },
      {
        number: 26,
        label: 'ফ্রি পরীক্ষার অফার',
        icon: UserCheck,
        keywords: 'free offer ফ্রি অফার আগ্রহী নাম লেখানো রিমাইন্ডার reminder গিফট facebook লিংক',
        view: lazyPage(async () => (await import('./offers/offers_tab')).AdminOffersTab),
      },
    ],
  },
  {
    number: 3,
    label: 'লিখিত খাতা',
    icon: MessageSquareText,
    pages: [
      {
        number: 21,
        label: 'সব খাতা',
        icon: MessageSquareText,
        keywords: 'লিখিত written খাতা উত্তরপত্র script ছবি',
        view: lazyPage(async () => (await import('./written/scripts/scripts_tab')).AdminScriptsTab),
      },
      {
        number: 24,
        label: 'শিক্ষক',
        icon: UserSearch,
        keywords: 'teacher শিক্ষক checker পরীক্ষক খাতা দেখা',
        view: lazyPage(async () => (await import('./teachers/teachers_tab')).AdminTeachersTab),
      },
    ],
  },
  {
    number: 4,
    label: 'শিক্ষার্থী',
    icon: Users,
    pages: [
      {
        number: 1,
        label: 'শিক্ষার্থী',
        icon: Users,
        keywords: 'ছাত্র student user ইউজার মোবাইল ব্লক',
        view: lazyPage(async () => (await import('./students/students_tab')).AdminStudentsTab),
      },
      {
        number: 12,
        label: 'নোটিশ পাঠান',
        icon: Megaphone,
        keywords: 'notification বার্তা sms whatsapp',
        view: lazyPage(async () => (await import('./promotions/notices/notify_tab')).NotifyTab),
      },
      {
        number: 6,
        label: 'বিজ্ঞাপন',
        icon: GalleryHorizontalEnd,
        keywords: 'ব্যানার পপআপ promo',
        view: lazyPage(async () => (await import('./promotions/promos/promo_tab')).PromoTab),
      },
    ],
  },
  {
    number: 5,
    label: 'টাকা',
    icon: Banknote,
    pages: [
      {
        number: 5,
        label: 'লেনদেন',
        icon: Landmark,
        keywords: 'টাকা বিকাশ নগদ পেমেন্ট trx payment',
        view: lazyPage(async () => (await import('./money/ledger/ledger_tab')).LedgerTab),
      },
      {
        number: 4,
        label: 'প্ল্যান বিক্রি',
        icon: Banknote,
        keywords: 'sale বিক্রি',
        view: lazyPage(async () => (await import('./plans/plan_sales_tab')).PlanSalesTab),
      },
      {
        number: 8,
        label: 'প্ল্যান',
        icon: Award,
        keywords: 'plan সাবস্ক্রিপশন',
        view: lazyPage(async () => (await import('./plans/plans_tab')).PlansTab),
      },
      {
        number: 15,
        label: 'স্টোর',
        icon: Store,
        keywords: 'store পণ্য বই',
        view: lazyPage(async () => (await import('./store/store_tab')).StoreTab),
      },
      {
        number: 16,
        label: 'স্টোর অর্ডার',
        icon: ReceiptText,
        keywords: 'order',
        view: lazyPage(
          async () => (await import('./store_orders/store_orders_tab')).StoreOrdersTab,
        ),
      },
    ],
  },
  {
    number: 6,
    label: 'সেটিংস',
    icon: Settings,
    pages: [
      {
        number: 20,
        label: 'সেটিংস',
        icon: Settings,
        keywords: 'settings গ্রুপ আসন smtp sms বিকাশ নম্বর',
        view: lazyPage(async () => (await import('./settings/settings_tab')).SettingsTab),
      },
      {
        number: 23,
        label: 'অ্যাডমিন',
        icon: ShieldUser,
        keywords: 'admin পাসওয়ার্ড',
        view: lazyPage(async () => (await import('./admins/admins_tab')).AdminTeamTab),
      },
      {
        number: 19,
        label: 'অ্যাপ আপডেট',
        icon: Download,
        keywords: 'apk app',
        view: lazyPage(
          async () => (await import('./settings/releases/app_releases_tab')).AppReleasesTab,
        ),
      },
      {
        number: 18,
        label: 'লক',
        icon: Lock,
        keywords: 'lock তালা',
        view: lazyPage(async () => (await import('./settings/locks/locks_tab')).LocksTab),
      },
      {
        number: 22,
        label: 'ত্রুটির খাতা',
        icon: Bug,
        keywords: 'error ত্রুটি bug',
        badge: 'errors',
        view: lazyPage(async () => (await import('./error_logs/error_logs_tab')).ErrorLogsTab),
      },
    ],
  },
  {
    number: 7,
    label: 'আপডেট',
    icon: BadgeAlert,
    pages: [
      {
        number: 25,
        label: 'নতুন আপডেট',
        icon: BadgeAlert,
        keywords: 'update version সংস্করণ কী নতুন changelog বদল',
        view: lazyPage(async () => (await import('./changelog/admin_updates_tab')).AdminUpdatesTab),
      },
    ],
  },
];

/** The groups with those pages that have a view. */
export const OPEN_GROUPS = GROUPS.map((group) => ({
  ...group,
  pages: group.pages.filter(({ view }) => view),
})).filter(({ pages }) => pages.length > 0);

/*
 * The screens that desks open, each under its desk's name: a `lazyPage`, or a `resumablePage` when it
 * opens again after a restart.
 */

// overview

// questions

export const QuestionEditScreen = lazyPage(
  async () => (await import('./questions/question/question_edit_screen')).QuestionEditScreen,
);

/**
 * The first argument is the screen's name for coming back after a restart. It has to differ from
 * that of the other resumable screens, or two of them couldn't be told apart. It is a plain
 * string, independent of the component's name and of the path, so moving or renaming the module
 * needn't change it.
 */
export const CourseQuestionsScreen = resumablePage(
  'admin.cq',
  async () => (await import('./questions/course/course_questions_screen')).CourseQuestionsScreen,
);

// exams

export const ExamEditScreen = resumablePage(
  'admin.examedit',
  async () => (await import('./exams/editor/exam_edit_screen')).ExamEditScreen,
);

// written

export const AdminWrittenExamScreen = resumablePage(
  'admin.written',
  async () => (await import('./written/written_exam_screen')).AdminWrittenExamScreen,
);
/**
 * Made with lazyPage, so it has no name and doesn't open again after a restart, unlike the written
 * exam's screen above and the script's screen below.
 */
export const CourseExamsScreen = lazyPage(
  async () => (await import('./written/scripts/course_exams_screen')).CourseExamsScreen,
);
/**
 * Not resumable either: of the three screens from written/scripts, ScriptViewScreen alone comes
 * back.
 */
export const SubmissionsScreen = lazyPage(
  async () => (await import('./written/scripts/submissions_screen')).SubmissionsScreen,
);
/**
 * Since this one can open again after a restart, it can't count on the two screens above having
 * been opened before it.
 */
export const ScriptViewScreen = resumablePage(
  'admin.script',
  async () => (await import('./written/scripts/script_view_screen')).ScriptViewScreen,
);

// courses

export const CourseManageScreen = resumablePage(
  'admin.course',
  async () => (await import('./courses/manage/course_manage_screen')).CourseManageScreen,
);

// exam_results

export const ExamSessionsScreen = resumablePage(
  'admin.sessions',
  async () => (await import('./exam_results/sittings/exam_sessions_screen')).ExamSessionsScreen,
);
/**
 * The name speaks of the attempt alone and must stay apart from admin.sessions, which belongs to
 * the list of sittings.
 */
export const AttemptAnswerScreen = resumablePage(
  'admin.attempt',
  async () => (await import('./exam_results/paper/attempt_answer_screen')).AttemptAnswerScreen,
);
export const ExamFeedbackScreen = resumablePage(
  'admin.feedback',
  async () => (await import('./exam_results/feedback/exam_feedback_screen')).ExamFeedbackScreen,
);
export const ExamPreviewScreen = resumablePage(
  'admin.preview',
  async () => (await import('./exam_results/preview/exam_preview_screen')).ExamPreviewScreen,
);

// reports

// error_logs

// store_orders

// documents

export const FolderDocsScreen = lazyPage(
  async () => (await import('./documents/folder_docs_screen')).FolderDocsScreen,
);

// money

export const AdminSeatsScreen = resumablePage(
  'admin.seats',
  async () => (await import('./money/seats/admin_seats_screen')).AdminSeatsScreen,
);

// settings

export const SmsLogsScreen = resumablePage(
  'admin.smslogs',
  async () => (await import('./settings/sms_log/sms_logs_screen')).SmsLogsScreen,
);

// support

// promotions

// store

// campaigns

export const BulkSmsScreen = resumablePage(
  'admin.bulksms',
  async () => (await import('./campaigns/bulk_sms_screen')).BulkSmsScreen,
);
/**
 * Has a name of its own beside admin.bulksms, so that a restart can tell one campaign's details
 * from the screen for bulk messages, though both modules lie under campaigns.
 */
export const SmsCampaignDetailScreen = resumablePage(
  'admin.campaign',
  async () =>
    (await import('./campaigns/detail/sms_campaign_detail_screen')).SmsCampaignDetailScreen,
);

// replies

export const WhatsAppInboxScreen = resumablePage(
  'admin.wa',
  async () => (await import('./replies/whatsapp_inbox_screen')).WhatsAppInboxScreen,
);

// offers

export const OfferEditScreen = lazyPage(
  async () => (await import('./offers/editor/offer_edit_screen')).OfferEditScreen,
);
/**
 * Like the offer's editor above, it is a plain lazyPage, so neither of the two returns after a
 * restart.
 */
export const OfferSignupsScreen = lazyPage(
  async () => (await import('./offers/signups/offer_signups_screen')).OfferSignupsScreen,
);

// students

export const AdminStudentProfileScreen = resumablePage(
  'admin.student',
  async () => (await import('./students/student_profile_screen')).AdminStudentProfileScreen,
);

// teachers

export const AdminTeachersScreen = resumablePage(
  'admin.teachers',
  async () => (await import('./teachers/teachers_tab')).AdminTeachersScreen,
);

// admins

// plans

// changelog
