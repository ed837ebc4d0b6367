/*
 * Loads the questions of a course that the student got wrong or left blank, and shows them as
 * cards behind a three-way filter. The load state decides what the sheet holds: a spinner, an
 * error text, a note that there is nothing yet, or the list. The items are numbered and their
 * cards preloaded before the load ends, so the list appears only after both. The filter is local
 * state over items already held, and changing it sends no request.
 */
import { CircleAlert, CircleCheck } from 'lucide-react';
import { useState } from 'react';
import { CourseApi } from '../../api/course_calls';
import { Chips } from '../../kit/fields/chips';
import { Spinner } from '../../kit/look/button';
import { Empty } from '../../kit/look/empty';
import { Column } from '../../kit/look/layout';
import { useLoad } from '../../kit/page/load';
import { bn } from '../../util/digits';
import { errorText } from '../../util/failure';
import { asFlag, asInt, asList, asMap, type JsonMap } from '../../util/parse';
import { CardList } from '../../widgets/questions/card_list';
import { numbered, preloadCards } from '../../widgets/questions/questions';
import { SheetScaffold } from '../sheets/sheet_scaffold';
import { CourseMistake } from './course_mistake';

interface Mistakes {
  items: JsonMap[];
  /** As the backend counts them. */
  wrong: number;
  blank: number;
}

/** What the student answered wrongly, or not at all, in the exams of a course. */
export function CourseMistakesSheet({ courseId }: { courseId: number }) {
  const { state } = useLoad(() => loadMistakes(courseId), [courseId], { again: 'never' });
  return (
    <SheetScaffold title="ভুল ও উত্তরহীন প্রশ্ন">
      {state.is === 'pending' ? (
        <Column align="center" justify="center" minHeight={240}>
          <Spinner color="primary" />
        </Column>
      ) : state.is === 'failed' ? (
        <Empty
          icon={<CircleAlert size={36} />}
        >{`লোড করা গেল না।\n${errorText(state.failure)}`}</Empty>
      ) : state.value.items.length === 0 ? (
        <Empty icon={<CircleCheck size={36} />}>
          {'এই কোর্সে এখনো কোনো ভুল বা উত্তরহীন প্রশ্ন নেই।\nপরীক্ষা দিলে এখানে জমা হবে।'}
        </Empty>
      ) : (
        <Found mistakes={state.value} />
      )}
    </SheetScaffold>
  );
}

async function loadMistakes(courseId: number): Promise<Mistakes> {
  const reply = await CourseApi.courseMistakes(courseId);
  // Numbers are given over the whole list, since the filter is applied only later, at render time.
  const items = numbered(asList(reply.items).map(asMap));
  // The sheet stays pending until this resolves. If it rejects, the whole load fails, although the
  // reply itself has arrived.
  await preloadCards(items);
  return { items, wrong: asInt(reply.wrong) ?? 0, blank: asInt(reply.blank) ?? 0 };
}

function Found({ mistakes: { items, wrong, blank } }: { mistakes: Mistakes }) {
  const [filter, setFilter] = useState<'all' | 'wrong' | 'blank'>('all');
  // One comparison serves both narrow choices. For 'blank' the right side is true and keeps items
  // whose flag is true; for 'wrong' it is false and keeps those whose flag is false.
  const isWanted = ({ is_blank }: JsonMap) =>
    filter === 'all' || asFlag(is_blank) === (filter === 'blank');
  return (
    <>
      <Chips
        label="কোন প্রশ্ন"
        choices={[
          { value: 'all', label: `সব (${bn(items.length)})`, fill: 'brand' },
          { value: 'wrong', label: `ভুল (${bn(wrong)})`, fill: 'brand' },
          { value: 'blank', label: `উত্তরহীন (${bn(blank)})`, fill: 'brand' },
        ]}
        value={filter}
        onChange={setFilter}
      />
      <CardList questions={items} filter={{ isWanted }}>
        {(item) => <CourseMistake item={item} />}
      </CardList>
    </>
  );
}
