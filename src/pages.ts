/*
 * Ties each page to a dynamic import that takes one named component out of its module. `lazyPage`
 * serves what is not opened again after a restart, while `resumablePage` also takes the key that
 * goes into the stored spot as `k`. The keys outlive a run of the client, so a renamed one no
 * longer matches what a device has kept; components and module paths may move freely as long as
 * the key stays. Keys must also differ from each other, since they alone tell which page a spot
 * means.
 */
import { Fragment } from 'react';
import { askAhead } from './home/dashboard/asked_ahead';
import { lazyPage } from './kit/page/lazy_page';
import { resumableFamily, resumablePage } from './resume/resumable';

/**
 * Every page by name. A page's code is loaded when it is first opened, so no feature needs
 * another's code to open its pages. A `resumablePage` is opened again after a restart of the client,
 * by the name that the device keeps it under.
 */

// Coming in

export const RootScreen = lazyPage(async () => {
  // Called before the import begins, so what it starts does not wait for the page's code to
  // arrive.
  askAhead();
  return (await import('./shell/root_screen')).RootScreen;
});
/**
 * The entry module gives this page its component through `provide` before the first drawing,
 * because signing in again must not depend on a slow download. The import here names the same
 * component.
 */
export const LoginScreen = lazyPage(
  async () => (await import('./account/login_screen')).LoginScreen,
);
/**
 * Has no key, so a restart does not lead back into the middle of it.
 */
export const AuthFlow = lazyPage(async () => (await import('./account/auth_flow')).AuthFlow);
export const AdminOtpScreen = lazyPage(
  async () => (await import('./account/admin_otp_screen')).AdminOtpScreen,
);

// Home

export const NotificationsScreen = resumablePage(
  'notifications',
  async () => (await import('./home/notifications_screen')).NotificationsScreen,
);
export const ProfileScreen = resumablePage(
  'profile',
  async () => (await import('./account/profile_screen')).ProfileScreen,
);

// Finding an exam

export const ExamSectionsScreen = resumablePage(
  'sections',
  async () => (await import('./catalogue/exam_sections_screen')).ExamSectionsScreen,
);
/**
 * Takes no arguments and is kept with an empty `a`.
 */
export const ExamHomeScreen = resumablePage(
  'examhome',
  async () => (await import('./catalogue/exam_home_screen')).ExamHomeScreen,
);
export const ExamTypesScreen = resumablePage(
  'types',
  async () => (await import('./catalogue/exam_types_screen')).ExamTypesScreen,
);
/**
 * Both the type and the title are kept, so the bar can be named again without asking for it.
 */
export const ExamBrowseScreen = resumablePage(
  'browse',
  async () => (await import('./catalogue/exam_browse_screen')).ExamBrowseScreen,
);
/**
 * `trackId` is kept under the shorter name `track`.
 */
export const ExamTrackHubScreen = resumablePage(
  'trackhub',
  async () => (await import('./catalogue/exam_track_hub_screen')).ExamTrackHubScreen,
);
/**
 * The scope goes into the spot as an object of its own, with its fields shortened to t, c, y and
 * l.
 */
export const ExamTypeHubScreen = resumablePage(
  'typehub',
  async () => (await import('./catalogue/exam_type_hub_screen')).ExamTypeHubScreen,
);
/**
 * Track and name may both be null, and are then kept as null rather than left out.
 */
export const ExamListScreen = resumablePage(
  'examlist',
  async () => (await import('./catalogue/exam_list_screen')).ExamListScreen,
);
export const RoutineScreen = resumablePage(
  'routine',
  async () => (await import('./catalogue/routine_screen')).RoutineScreen,
);
/**
 * Keeps an event beside the scope, as in `{"event":5,"scope":{…}}`.
 */
export const SyllabusScreen = resumablePage(
  'syllabus',
  async () => (await import('./catalogue/syllabus_screen')).SyllabusScreen,
);
/**
 * The bare flag `mine` is kept as true, next to the title and the scope.
 */
export const ArchiveScreen = resumablePage(
  'archive',
  async () => (await import('./catalogue/archive_screen')).ArchiveScreen,
);
export const MyResultsScreen = resumablePage(
  'myresults',
  async () => (await import('./catalogue/my_results_screen')).MyResultsScreen,
);
export const MeritScreen = resumablePage(
  'merit',
  async () => (await import('./catalogue/merit_screen')).MeritScreen,
);
/**
 * Shares its one argument with `exam`, `result` and `answers`: all four keep `examEventId` as
 * `id`, so only the key tells them apart. The entry module also opens this page directly for a
 * visitor who comes with a shared exam.
 */
export const ExamInviteScreen = resumablePage(
  'invite',
  async () => (await import('./invitation/exam_invite_screen')).ExamInviteScreen,
);

// Taking it, and what comes of it

export const ExamScreen = resumablePage(
  'exam',
  async () => (await import('./exam/exam_screen')).ExamScreen,
);
export const ExamResultScreen = resumablePage(
  'result',
  async () => (await import('./results/exam_result_screen')).ExamResultScreen,
);
export const AnswerScriptScreen = resumablePage(
  'answers',
  async () => (await import('./results/answer_script_screen')).AnswerScriptScreen,
);
/**
 * Needs the title besides the exam's id, and so does `leaderboard`; both are kept.
 */
export const SolutionsScreen = resumablePage(
  'solutions',
  async () => (await import('./results/solutions_screen')).SolutionsScreen,
);
/** For who took a shared exam as a guest. */
export const GuestResultScreen = lazyPage(
  async () => (await import('./results/guest_result_screen')).GuestResultScreen,
);
export const LeaderboardScreen = resumablePage(
  'leaderboard',
  async () => (await import('./progress/leaderboard_screen')).LeaderboardScreen,
);

// Exams on paper, and the teachers who mark them

export const WrittenExamListScreen = resumablePage(
  'writtenlist',
  async () => (await import('./written/written_exam_list_screen')).WrittenExamListScreen,
);
export const WrittenExamScreen = resumablePage(
  'written',
  async () => (await import('./written/written_exam_screen')).WrittenExamScreen,
);
/**
 * The start page has the key `checkerhome`; plain `checker` belongs to the page of a single event
 * below. Swapping them would open kept spots on the wrong page.
 */
export const CheckerScreen = resumablePage(
  'checkerhome',
  async () => (await import('./checking/checker_screen')).CheckerScreen,
);
/**
 * The course is kept as text, which allows a word such as "none" in place of a number.
 */
export const CheckerCourseScreen = resumablePage(
  'checkercourse',
  async () => (await import('./checking/checker_course_screen')).CheckerCourseScreen,
);
/**
 * `submission` is kept as `sub`, so a restart returns to the same paper and not just to its event.
 */
export const CheckerEventScreen = resumablePage(
  'checker',
  async () => (await import('./checking/grading/checker_event_screen')).CheckerEventScreen,
);

// Learning between exams

export const SubjectsScreen = resumablePage(
  'subjects',
  async () => (await import('./practice/subjects_screen')).SubjectsScreen,
);
/**
 * Has the longest list of arguments, among them `mq`, `mev` and `mo`. Those that are null are
 * written out as well.
 */
export const PracticeScreen = resumablePage(
  'practice',
  async () => (await import('./practice/practice_screen')).PracticeScreen,
);
export const MistakesScreen = resumablePage(
  'mistakes',
  async () => (await import('./practice/mistakes_screen')).MistakesScreen,
);
export const BookmarksScreen = resumablePage(
  'bookmarks',
  async () => (await import('./practice/bookmarks_screen')).BookmarksScreen,
);
export const HistoryScreen = resumablePage(
  'history',
  async () => (await import('./progress/history_screen')).HistoryScreen,
);
export const ProgressScreen = resumablePage(
  'progress',
  async () => (await import('./progress/progress_screen')).ProgressScreen,
);
/** What was said there goes with the page. */
export const TutorScreen = lazyPage(async () => (await import('./tutor/tutor_screen')).TutorScreen);
export const GuideScreen = resumablePage(
  'guide',
  async () => (await import('./guide/guide_screen')).GuideScreen,
);

// Reading

export const DocumentsScreen = resumablePage(
  'docs',
  async () => (await import('./documents/documents_screen')).DocumentsScreen,
);
/**
 * The prop `label` is kept as `box`, and `category` as `cat`.
 */
export const TrackDocsScreen = resumablePage(
  'trackdocs',
  async () => (await import('./documents/track_docs_screen')).TrackDocsScreen,
);
export const DocFolderScreen = resumablePage(
  'folder',
  async () => (await import('./documents/doc_folder_screen')).DocFolderScreen,
);
/**
 * The key `doc` is one letter away from `docs`, the list of documents, and must stay distinct from
 * it.
 */
export const DocumentViewScreen = resumablePage(
  'doc',
  async () => (await import('./documents/document_view_screen')).DocumentViewScreen,
);
export const PdfReaderScreen = resumablePage(
  'pdf',
  async () => (await import('./documents/pdf_reader_screen')).PdfReaderScreen,
);

// Buying

export const CoursesScreen = resumablePage(
  'courses',
  async () => (await import('./courses/catalogue/courses_screen')).CoursesScreen,
);
/**
 * Kept by its id alone. With `preview` set it yields no spot and is not opened again.
 */
export const CourseDetailScreen = resumablePage(
  'course',
  async () => (await import('./courses/page/course_detail_screen')).CourseDetailScreen,
);
/** Stands in the sheet that `showCourseBuySheet` opens. */
export const CourseBuyForm = lazyPage(
  async () => (await import('./courses/purchase/course_buy_form')).CourseBuyForm,
  Fragment,
);
export const StoreHubScreen = resumablePage(
  'storehub',
  async () => (await import('./store/store_hub_screen')).StoreHubScreen,
);
/**
 * Not to be mixed up with `storehub`, the key of the page before it.
 */
export const StoreScreen = resumablePage(
  'store',
  async () => (await import('./store/store_screen')).StoreScreen,
);
export const SubscriptionScreen = resumablePage(
  'subscription',
  async () => (await import('./store/subscription_screen')).SubscriptionScreen,
);
export const LibraryScreen = resumablePage(
  'library',
  async () => (await import('./store/library_screen')).LibraryScreen,
);
export const TransactionsScreen = resumablePage(
  'transactions',
  async () => (await import('./store/transactions_screen')).TransactionsScreen,
);

// Asking for help

export const SupportScreen = resumablePage(
  'support',
  async () => (await import('./support/support_screen')).SupportScreen,
);
/**
 * The flag `admin` is kept with the id, so the thread comes back in the same role.
 */
export const TicketThreadScreen = resumablePage(
  'ticket',
  async () => (await import('./support/ticket_thread_screen')).TicketThreadScreen,
);
/** Stands in the sheet that `ReportSheet.open` opens. */
export const ReportForm = lazyPage(
  async () => (await import('./support/report_form')).ReportForm,
  Fragment,
);

// The console

/** Opened through `AdminGate`. With it comes the console's own table of pages. */
export const AdminScreen = lazyPage(async () => (await import('./admin/admin_screen')).AdminScreen);
// `preload` is handed over without being called, so this line fetches nothing of the console at
// the start. None of the keys above begins with `admin.`, which leaves that prefix to the
// console's own pages.
resumableFamily('admin.', AdminScreen.preload);
