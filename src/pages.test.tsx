/*
 * Holds the stored form of pages to exact texts. Each entry of the table pairs the JSON of a spot
 * with the page element that it stands for. One test goes both ways over every pair: from page to
 * text through `spotOf`, and from the spot back to an equal page through `resumePageFor`. A last
 * test covers a page that must give no spot.
 */
import { beforeAll, expect, test, vi } from 'vitest';
import {
  AnswerScriptScreen,
  ArchiveScreen,
  CheckerCourseScreen,
  CheckerEventScreen,
  CheckerScreen,
  CourseDetailScreen,
  CoursesScreen,
  DocFolderScreen,
  DocumentsScreen,
  ExamBrowseScreen,
  ExamHomeScreen,
  ExamInviteScreen,
  ExamListScreen,
  ExamResultScreen,
  ExamScreen,
  ExamTrackHubScreen,
  ExamTypeHubScreen,
  ExamTypesScreen,
  GuideScreen,
  LeaderboardScreen,
  MeritScreen,
  MyResultsScreen,
  PracticeScreen,
  RoutineScreen,
  SolutionsScreen,
  SyllabusScreen,
  TicketThreadScreen,
  TrackDocsScreen,
} from './pages';
import { resumePageFor, spotOf } from './resume/resumable';

/**
 * A scope without any limit. Its four fields are kept as t, c, y and l, and the nulls are written
 * out too.
 */
const ALL = { trackId: null, courseId: null, type: null, label: null };
const QUIZ = { trackId: 3, courseId: null, type: 'QUIZ', label: 'কুইজ' };

/**
 * The keys are compared as whole texts, so the order of the fields inside them counts. Pages whose
 * arguments may be null stand here twice, once with null and once with a value, as `examlist` and
 * `docs` do.
 */
const pages = Object.entries({
  '{"k":"exam","a":{"id":3}}': <ExamScreen examEventId={3} />,
  '{"k":"invite","a":{"id":3}}': <ExamInviteScreen examEventId={3} />,
  '{"k":"result","a":{"id":3}}': <ExamResultScreen examEventId={3} />,
  '{"k":"answers","a":{"id":3}}': <AnswerScriptScreen examEventId={3} />,
  '{"k":"solutions","a":{"id":3,"title":"t"}}': <SolutionsScreen examEventId={3} title="t" />,
  '{"k":"leaderboard","a":{"id":3,"title":"t"}}': <LeaderboardScreen examEventId={3} title="t" />,
  '{"k":"examhome","a":{}}': <ExamHomeScreen />,
  '{"k":"types","a":{}}': <ExamTypesScreen />,
  '{"k":"browse","a":{"type":"QUIZ","title":"t"}}': <ExamBrowseScreen type="QUIZ" title="t" />,
  '{"k":"trackhub","a":{"track":3,"title":"t"}}': <ExamTrackHubScreen trackId={3} title="t" />,
  '{"k":"typehub","a":{"scope":{"t":3,"c":null,"y":"QUIZ","l":"কুইজ"},"title":"t"}}': (
    <ExamTypeHubScreen scope={QUIZ} title="t" />
  ),
  '{"k":"examlist","a":{"track":3,"name":"t"}}': <ExamListScreen trackId={3} name="t" />,
  '{"k":"examlist","a":{"track":null,"name":null}}': <ExamListScreen trackId={null} name={null} />,
  '{"k":"routine","a":{"scope":{"t":null,"c":null,"y":null,"l":null}}}': (
    <RoutineScreen scope={ALL} />
  ),
  '{"k":"syllabus","a":{"event":5,"scope":{"t":null,"c":null,"y":null,"l":null}}}': (
    <SyllabusScreen event={5} scope={ALL} />
  ),
  '{"k":"archive","a":{"mine":true,"title":"t","scope":{"t":3,"c":null,"y":"QUIZ","l":"কুইজ"}}}': (
    <ArchiveScreen mine title="t" scope={QUIZ} />
  ),
  '{"k":"myresults","a":{"scope":{"t":3,"c":null,"y":"QUIZ","l":"কুইজ"}}}': (
    <MyResultsScreen scope={QUIZ} />
  ),
  '{"k":"merit","a":{"scope":{"t":3,"c":null,"y":"QUIZ","l":"কুইজ"}}}': <MeritScreen scope={QUIZ} />,
  '{"k":"docs","a":{"cat":null}}': <DocumentsScreen category={null} />,
  '{"k":"docs","a":{"cat":"misc"}}': <DocumentsScreen category="misc" />,
  '{"k":"trackdocs","a":{"track":3,"name":"t","cat":"previous","box":"b"}}': (
    <TrackDocsScreen trackId={3} name="t" category="previous" label="b" />
  ),
  '{"k":"folder","a":{"id":3,"name":"t"}}': <DocFolderScreen id={3} name="t" />,
  '{"k":"practice","a":{"title":"t","track":null,"topic":null,"xtrack":null,"mq":true,"mev":3,"mo":"blank"}}':
    <PracticeScreen title="t" track={null} topic={null} xtrack={null} mq mev={3} mo="blank" />,
  '{"k":"checkerhome","a":{}}': <CheckerScreen />,
  '{"k":"checkercourse","a":{"course":"none","title":"t"}}': (
    <CheckerCourseScreen course="none" title="t" />
  ),
  '{"k":"checker","a":{"id":3,"title":"t","sub":9}}': (
    <CheckerEventScreen id={3} title="t" submission={9} />
  ),
  '{"k":"course","a":{"id":3}}': <CourseDetailScreen id={3} />,
  '{"k":"courses","a":{}}': <CoursesScreen />,
  '{"k":"guide","a":{}}': <GuideScreen />,
  '{"k":"ticket","a":{"id":3,"admin":true}}': <TicketThreadScreen id={3} admin />,
});

// The element's `type` is the lazy page itself, so its `preload` fetches the real code. One page
// that fails to load fails the whole file. Loading them all may take longer than the usual limit
// of a hook, hence the minute.
beforeAll(async () => {
  // Has to come before the loading: code that names `HTMLElement` while its module runs would
  // throw where no such global exists.
  vi.stubGlobal('HTMLElement', class {});
  await Promise.all(pages.map(([, { type }]) => type.preload()));
}, 60_000);

test.each(pages)('what other versions read of a page opens it again: %s', async (kept, page) => {
  const spot = spotOf(page);
  // A spot of null becomes the text "null" and fails here, which is why the next line may use
  // `spot!`.
  expect(JSON.stringify(spot)).toBe(kept);
  // Name and arguments are handed over apart, as they lie in the spot. Elements are compared by
  // type and props, so an argument lost on the way shows up.
  expect(await resumePageFor(spot!.k, spot!.a)).toEqual(page);
});

// The same page without `preview` is kept as `course` in the table above, so the flag alone makes
// the difference.
test('what an administrator looks at as a student does is not opened again', () => {
  expect(spotOf(<CourseDetailScreen id={3} preview />)).toBeNull();
});
