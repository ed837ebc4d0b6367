/*
 * Gathers a student's progress from two calls and lays it out as cards. ProgressScreen joins both
 * answers into one Report and shows either a first-step hint or ReportCards. ReportCards then
 * looks for a fuller report nested in the summary: with it come the head, all figures and the
 * latest papers, without it the short figures.
 */
import { ChartNoAxesCombined } from 'lucide-react';
import { ProgressApi } from '../api/progress_calls';
import { ResponsiveCenter } from '../kit/look/layout';
import { Cards } from '../kit/page/crash_card';
import { Loaded, useLoad } from '../kit/page/load';
import { Page } from '../kit/page/page';
import { asInt, asList, asMap, isMap, type JsonMap } from '../util/parse';
import { AccuracyTrend } from './accuracy_trend';
import { FirstStep } from './first_step';
import { LatestPapers } from './latest_papers';
import { ReportFigures, SummaryFigures } from './progress_figures';
import { ReportHead } from './report_head';
import { SubjectMastery } from './subject_mastery';
import { TimeSpent } from './time_spent';
import { WeeklyGrowth } from './weekly_growth';

interface Report {
  subjects: JsonMap[];
  summary: JsonMap;
}

/** What all the exams and practice of a student come to, and whether it gets better. */
export function ProgressScreen({ embedded }: { embedded?: boolean }) {
  // A part that can't be loaded stays as it was, or is left out. Where neither can, the report fails: an
  // empty one would tell students that they have not begun yet.
  const report = useLoad<Report>(async (known) => {
    // Both calls start together. Unlike Promise.all, allSettled waits for each and doesn't reject,
    // so one failure leaves the other answer usable.
    const [subjects, summary] = await Promise.allSettled([
      ProgressApi.progress(),
      ProgressApi.statsSummary(),
    ]);
    // Of two failures, the summary's reason is the one passed on. A single failure isn't reported:
    // it shows only as older or empty data.
    if (subjects.status === 'rejected' && summary.status === 'rejected') throw summary.reason;
    // If the subjects fail on a first load, `known` has none either and they become an empty list.
    // With 5 attempts in the summary the cards are still drawn, just without the subjects.
    return {
      subjects:
        subjects.status === 'fulfilled' ? subjects.value.map(asMap) : (known?.subjects ?? []),
      summary: summary.status === 'fulfilled' ? summary.value : (known?.summary ?? {}),
    };
  }, []);
  // The first-step hint needs both signs of a beginner: no subjects, and a total of attempts that
  // is zero or can't be read.
  return (
    <Page
      title="আমার অগ্রগতি"
      embedded={embedded}
      onPull={report.value ? report.pull : undefined}
      fill
    >
      <Loaded of={report}>
        {({ subjects, summary }) =>
          subjects.length === 0 && !asInt(summary.total_attempts) ? (
            <FirstStep icon={ChartNoAxesCombined} title="অনুশীলন শুরু করলে এখানে অগ্রগতি দেখা যাবে">
              প্রথম পরীক্ষার পরেই গড় নম্বর, সপ্তাহের গ্রাফ আর কোন বিষয়ে দুর্বল — সব এখানে আসবে।
            </FirstStep>
          ) : (
            <ResponsiveCenter maxWidth={900} padding={16}>
              <ReportCards subjects={subjects} summary={summary} />
            </ResponsiveCenter>
          )
        }
      </Loaded>
    </Page>
  );
}

function ReportCards({ subjects, summary }: Report) {
  const report = isMap(summary.report) ? summary.report : null;
  const stats = asMap(report?.stats);
  const user = asMap(report?.user);
  // These decide which chart is drawn. Without any weeks, AccuracyTrend takes its points from
  // `summary.trend`, which is a list and not the `stats.trend` map below.
  const weeks = asList(report?.growth).map(asMap);
  // The head and the weekly chart get the same comparison, so they quote the same averages.
  const compared = isMap(stats.trend) ? stats.trend : null;
  return (
    <Cards gap={12}>
      {report ? (
        <ReportHead user={user} stats={stats} compared={compared} />
      ) : (
        <SummaryFigures summary={summary} />
      )}
      {report && <ReportFigures stats={stats} points={user.points} />}
      <TimeSpent summary={summary} />
      {weeks.length > 0 ? (
        <WeeklyGrowth weeks={weeks} compared={compared} />
      ) : (
        <AccuracyTrend points={asList(summary.trend).map(asMap)} />
      )}
      {subjects.length > 0 && <SubjectMastery subjects={subjects} />}
      {report && <LatestPapers attempts={asList(report.attempts).map(asMap)} />}
    </Cards>
  );
}
