/*
 * Shows a notice above a draft exam and carries it through publishing. One press runs a fixed
 * chain: count the questions, ask in a dialog, pick an opening moment if the exam is not to open
 * at once, then send the request. Leaving any of the questions unanswered ends the chain before
 * anything is sent.
 */
import { NotebookPen, Rocket } from 'lucide-react';
import { useState } from 'react';
import { showSnack } from '../../../kit/layers/messenger';
import { Button } from '../../../kit/look/button';
import { Column } from '../../../kit/look/layout';
import { Text } from '../../../kit/look/text';
import { Tinted } from '../../../kit/look/tinted';
import { usePage } from '../../../kit/page/page_context';
import { isoDay, isoTime } from '../../../util/dates';
import { publishExam } from '../publishing';
import { examEndPayload } from '../record/exam_end';
import { pickOpening } from './pick_times';
import { PublishDialog, type Publishing } from './publish_dialog';

interface Props {
  examId: number;
  /** How much the exam asks by now, in words. */
  count: () => Promise<string>;
}

/** Tells that nobody sees the exam yet, and opens it to students. */
export function DraftBanner({ examId, count }: Props) {
  const page = usePage();
  const [isPublishing, setPublishing] = useState(false);

  const publish = async () => {
    // Filled inside the callback, because attempt itself only tells whether the reading succeeded.
    let now = '';
    const isRead = await page.attempt(async () => {
      now = await count();
    });
    // The page may have been left while the count was being read; a dialog must not open then. The
    // same check is repeated after the dialog.
    if (!isRead || !page.shown) return;
    const answer = await page.dialog<Publishing>((close) => (
      <PublishDialog count={now} close={close} />
    ));
    if (!answer || !page.shown) return;
    // Three outcomes are kept apart: null opens at once, a Date schedules, undefined means that
    // the person backed out. A plain falsy test would confuse the first with the last.
    const start = answer.isNow ? null : await pickOpening(page);
    // The picker was closed without a day: nothing is published.
    if (start === undefined) return;
    // For 9 January 2026, 18:30 this gives "2026-01-09" and "18:30"; opening at once sends null
    // for both.
    const [examDate, startTime] = start ? [isoDay(start), isoTime(start)] : [null, null];
    const { end_date: endDate, end_time: endTime } = examEndPayload(answer.end);
    setPublishing(true);
    const done = await page.attempt(() =>
      publishExam(examId, { examDate, startTime, endDate, endTime }),
    );
    if (done && page.shown) {
      showSnack(
        start
          ? `শিডিউল হয়েছে — ${examDate} ${startTime}-এ খুলবে ✓`
          : 'প্রকাশ হয়েছে — এখন থেকে শিক্ষার্থীরা দেখবেন ✓',
      );
    }
    // Runs after a failed request too, so that the button can be pressed again.
    setPublishing(false);
  };

  return (
    <Tinted
      tone="amber"
      icon={<NotebookPen size={20} />}
      headline="এটি খসড়া — শিক্ষার্থীরা এখনো দেখছে না"
    >
      <Column gap={12} padding={[6, 0, 0, 0]}>
        <Text note color="amber">
          প্রশ্ন যোগ করা শেষ হলে প্রকাশ করুন — তখনই কোর্সে ও শেয়ার লিংকে পরীক্ষাটি লাইভ হবে।
        </Text>
        <Button icon={<Rocket size={20} />} busy={isPublishing} onPress={publish}>
          প্রকাশ করুন
        </Button>
      </Column>
    </Tinted>
  );
}
