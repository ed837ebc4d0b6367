/*
 * Picks the exams flagged as live out of the full list and shows one line for each, with title,
 * start and number of questions. Dates arrive as unchecked values and go through `readIso`; one
 * that can't be read leaves the start blank or the pill muted instead of breaking the list. The
 * pill's colour is worked out while rendering, so it changes with the next render and not at the
 * moment a window ends.
 */
import { AlarmClock, Radio } from 'lucide-react';
import { Icon } from '../../../kit/look/icon';
import { Column, Row } from '../../../kit/look/layout';
import { Pill } from '../../../kit/look/pill';
import { Text } from '../../../kit/look/text';
import { Tinted } from '../../../kit/look/tinted';
import { dayAndMonth, isoTime, readIso } from '../../../util/dates';
import { bn } from '../../../util/digits';
import { asFlag, asText, type RecordMap } from '../../../util/parse';
import { FirstFew } from '../../shared/first_few';
import { questionCountOf } from '../record/exam_record';

/** The live quizzes: when each starts, and in green whether its window is still to come or open. */
export function LiveQuizzes({ exams }: { exams: readonly RecordMap[] }) {
  const live = exams.filter(({ is_live }) => asFlag(is_live));
  if (live.length === 0) return null;
  return (
    <Tinted tone="red" icon={<Radio size={20} />} headline="শিডিউল করা লাইভ কুইজ">
      <Column gap={8} padding={[8, 0, 0, 0]}>
        {/* Quizzes that are over stay in the list: after a year they would fill the page. */}
        <FirstFew all={`সব ${bn(live.length)}টি কুইজ দেখান`}>
          {live.map((exam) => (
            <Row key={exam.id} gap={8}>
              <Text weight={500} lines={1} grow>
                {asText(exam.title)}
              </Text>
              <Icon of={AlarmClock} size={16} color="muted" />
              <Text note whole>
                {startOf(exam.window_start)}
              </Text>
              <Pill color={isToCome(exam.window_end) ? 'green' : 'muted'}>
                {`${questionCountOf(exam)} প্রশ্ন`}
              </Pill>
            </Row>
          ))}
        </FirstFew>
      </Column>
    </Tinted>
  );
}

/**
 * An end that is missing or unreadable counts as time 0, in 1970, and so as over. The comparison
 * is strict: with an end of 10:00 this is true at 9:59 and false at 10:00 sharp.
 */
const isToCome = (end: unknown) => (readIso(end)?.getTime() ?? 0) > Date.now();

/**
 * Blank for an unreadable start, so that the row still shows its title and question count.
 */
function startOf(moment: unknown): string {
  const start = readIso(moment);
  return start ? `${dayAndMonth(start)} • ${isoTime(start)}` : '';
}
