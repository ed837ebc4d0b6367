/*
 * Loads the analysis of one exam and shows it as cards for score, timing and statistics, followed
 * by the actions and the discussion. One load feeds both the notice that a paper is in and the
 * body below it, which shows either the result or the reason why there is none. The written part
 * is asked about separately, so its banner does not depend on the analysis. The screen can also be
 * saved and opened again from its exam id.
 */
import { useEffect } from 'react';
import { AppTrace } from '../api/app_trace';
import { ExamApi } from '../api/exam_calls';
import { Column, ResponsiveCenter } from '../kit/look/layout';
import { Cards } from '../kit/page/crash_card';
import { Loaded, useLoad } from '../kit/page/load';
import { Page } from '../kit/page/page';
import type { SavedArgs } from '../resume/resumable';
import { asList, asMap, type JsonMap } from '../util/parse';
import { WrittenPartBanner } from '../widgets/exams/written_part_banner';
import { MyIdCard } from '../widgets/people/my_id_card';
import { NoResult } from './no_result';
import { PaperIsIn } from './paper_is_in';
import { ResultActions } from './result_actions';
import { ScoreCard } from './score_card';
import { StatisticsBoard } from './statistics_board';
import { ExamCommentsSection } from './talk/exam_comments';
import { ExamRatingCard } from './talk/exam_rating_card';
import { TimingCard } from './timing_card';
import { useWrittenPart } from './written_part';

interface Props {
  /**
   * Names the exam in each request of the screen, and is the one thing saved for resuming.
   */
  examEventId: number;
  /** The paper has been handed in just now. */
  justIn?: boolean;
}

/** How a student did in one exam, and the ways on from there. */
export function ExamResultScreen({ examEventId, justIn }: Props) {
  // Kept as a whole and not just as a value, because `PaperIsIn` needs its state and its `reload`.
  // A failure is handled before `Loaded` is reached, so that `NoResult` can explain it.
  const analysis = useLoad(() => ExamApi.examAnalysis(examEventId), [examEventId], {
    again: 'visit',
  });
  const hasWritten = useWrittenPart(examEventId);
  // The empty list ties this to the mount, so a reload of the analysis does not enter the screen
  // again.
  useEffect(() => AppTrace.enter('ExamResultScreen'), []);
  return (
    <Page title="ফলাফল" fill>
      <ResponsiveCenter maxWidth={620} padding={16} grow>
        <Column grow gap={12}>
          {hasWritten && <WrittenPartBanner id={examEventId} />}
          {justIn && <PaperIsIn result={analysis} />}
          {analysis.state.is === 'failed' ? (
            <NoResult examEventId={examEventId} failure={analysis.state.failure} />
          ) : (
            <Loaded of={analysis}>
              {(reply) => <Result examEventId={examEventId} analysis={reply} />}
            </Loaded>
          )}
        </Column>
      </ResponsiveCenter>
    </Page>
  );
}

// `justIn` is left out on purpose of the saved form: a resumed screen opens without the notice for
// a paper that was handed in just now.
ExamResultScreen.resumeAs = ({ examEventId }: Props) => ({ id: examEventId });
// Must read the same key, 'id', that `resumeAs` writes.
ExamResultScreen.resumeFrom = (saved: SavedArgs): Props => ({ examEventId: saved.int('id') });

/**
 * Drawn only with a reply at hand. It splits the reply into its parts once, so the cards get plain
 * maps and do not load the analysis themselves.
 */
function Result({ examEventId, analysis }: Props & { analysis: JsonMap }) {
  const event = asMap(analysis.event);
  const attempt = asMap(analysis.attempt);
  const stats = asMap(analysis.stats);
  return (
    // On a tall screen the ways on stand at its foot, where the thumb is.
    <Column grow justify="between" gap={12}>
      <Cards gap={12}>
        <ScoreCard event={event} attempt={attempt} stats={stats} />
        <MyIdCard />
        <TimingCard attempt={attempt} />
        <StatisticsBoard stats={stats} />
        <ExamRatingCard examEventId={examEventId} />
      </Cards>
      <Cards gap={12}>
        <ResultActions
          examEventId={examEventId}
          event={event}
          topics={asList(analysis.topics).map(asMap)}
        />
        <ExamCommentsSection examEventId={examEventId} />
      </Cards>
    </Column>
  );
}
