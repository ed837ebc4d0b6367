/*
 * Shows an offer's exam date and start time on two buttons that each open a picker, and a third
 * button that clears the date while there is one. It keeps no state of its own: the values come in
 * as props, and a choice goes back through `onDate` or `onTime`.
 */
import { CalendarDays, Clock } from 'lucide-react';
import { useEffect } from 'react';
import { Button } from '../../../kit/look/button';
import { Column, Row } from '../../../kit/look/layout';
import { Text } from '../../../kit/look/text';
import { usePage } from '../../../kit/page/page_context';
import { loadPickers, pickDate, pickTime } from '../../../kit/pickers/pickers';
import { DAY, longDay, type TimeOfDay, timeLabel } from '../../../util/dates';

/**
 * Counts from the current moment: on 10 March, 7 gives 17 March and -1 gives 9 March, at the same
 * time of day.
 */
const inDays = (days: number) => new Date(Date.now() + days * DAY);

/** Chooses when an offer's exam takes place, as long as no exam with a time of its own is joined to it. */
export function ExamTime(props: {
  date: Date | null;
  time: TimeOfDay;
  /**
   * Null takes the date away. The time has no such case: it can be changed but not cleared.
   */
  onDate: (date: Date | null) => void;
  onTime: (time: TimeOfDay) => void;
}) {
  const page = usePage();
  const { date, time, onDate, onTime } = props;
  // The next tap needs the pickers, which are loaded on demand.
  useEffect(() => {
    // Failure is ignored here because nobody has asked for a picker yet; without the catch it
    // would surface as an unhandled rejection.
    loadPickers().catch(() => {});
  }, []);
  const chooseDate = async () => {
    // Worked out at each tap, so a page left open overnight doesn't keep yesterday's limits.
    const limits = { first: inDays(-1), last: inDays(365) };
    const picked = await pickDate(page, { ...limits, stored: date, start: inDays(7) });
    // A picker closed without a choice leaves the date as it was.
    if (picked) onDate(picked);
  };
  const chooseTime = async () => {
    const picked = await pickTime(page, { start: time });
    if (picked) onTime(picked);
  };
  return (
    <Column gap={8}>
      <Row gap={10} wrap>
        <Button
          kind="outlined"
          fit
          icon={<CalendarDays size={18} />}
          onPress={chooseDate}
          data-key="offer-date"
        >
          {date ? longDay(date) : 'তারিখ বাছুন'}
        </Button>
        <Button kind="outlined" fit icon={<Clock size={18} />} onPress={chooseTime}>
          {timeLabel(time)}
        </Button>
        {date && (
          <Button kind="text" fit color="muted" onPress={() => onDate(null)}>
            তারিখ মুছুন
          </Button>
        )}
      </Row>
      <Text note>তারিখ ঠিক না হলে খালি রাখুন — রিমাইন্ডার তখন যায় না।</Text>
    </Column>
  );
}
