/*
 * Shows a question list of backend size, made up on the fly, with a subject filter and a
 * selection. usePaged calls ask for one page at a time and gathers the rows; a change of subject
 * changes the query. The rows of the newest reply go to drawAhead, so that their formulas can be
 * prepared before they scroll into view. The selection is kept apart from the list as a set of
 * ids, and therefore outlives a change of filter.
 */
import { ListChecks } from 'lucide-react';
import { useEffect, useState } from 'react';
import { Chips } from '../src/kit/fields/chips';
import { Button, Pressable } from '../src/kit/look/button';
import { Column, ResponsiveCenter, Row } from '../src/kit/look/layout';
import { Pill } from '../src/kit/look/pill';
import { Text } from '../src/kit/look/text';
import { LightList } from '../src/kit/page/light_list';
import { Loaded } from '../src/kit/page/load';
import { Page } from '../src/kit/page/page';
import { PagedFoot } from '../src/kit/page/paged_foot';
import { Renewing } from '../src/kit/page/renewing';
import { usePaged } from '../src/kit/page/use_paged';
import { drawAhead } from '../src/question_text/draw_ahead';
import { RichLine } from '../src/question_text/rich_text';

interface Question {
  id: number;
  stem: string;
  answer: string;
  subject: string;
}

const SUBJECTS = ['গণিত', 'বিজ্ঞান'];
/**
 * With 20 to a page this makes 1000 pages, or 500 once a subject halves the list.
 */
const COUNT = 20_000;
const PAGE = 20;

/** Two formulas in each stem and one in each answer, no two of them alike. */
function questionAt(index: number): Question {
  // Index 0 gives id 1 and n = 3, so the stem holds √9 and the answer is 10 over 4. The same index
  // gives the same question each time, which keeps ids stable between replies.
  const n = index + 3;
  return {
    id: index + 1,
    stem: `$x + \\frac{1}{x} = ${n}$ হলে $\\frac{x^4 + 1}{x^2} + \\sqrt{${n * n}}$ এর মান কত?`,
    answer: `$\\frac{${n * n + n - 2}}{${n + 1}}$`,
    subject: SUBJECTS[index % 2]!,
  };
}

/** As a backend answers: every second question is about each of the subjects. */
async function ask(page: number, { subject }: { subject: string }) {
  await new Promise((done) => setTimeout(done, 100));
  // Subjects alternate by index, so a filtered list takes every second question, starting at the
  // subject's own place. For the second subject, page 2 starts at (20 + 0) × 2 + 1 = 41, which is
  // id 42. An empty subject means all of them, with step 1.
  const [step, first] = subject ? [2, SUBJECTS.indexOf(subject)] : [1, 0];
  const total = COUNT / step;
  const rows = Array.from({ length: PAGE }, (_, at) =>
    questionAt(((page - 1) * PAGE + at) * step + first),
  );
  // Nothing here stops at the end of the list: a page past last would still get rows, so the
  // caller has to heed last.
  return { rows, total, last: total / PAGE };
}

/** A list of twenty thousand that grows beside its filter, and of which any number can be selected. */
export function QuestionBank() {
  const [subject, setSubject] = useState('');
  const [selected, setSelected] = useState<ReadonlySet<number>>(new Set());
  const questions = usePaged(ask, { subject }, { idOf: ({ id }: Question) => id });
  // Just the rows of the latest reply, while value.rows holds those gathered so far. Earlier pages
  // are thus not handed to drawAhead again when the list grows.
  const newest = questions.value?.reply.rows;
  // Runs again when the reply's array is a new one, not on a press that changes the selection.
  // Before the first reply it passes an empty list.
  useEffect(() => {
    drawAhead(newest?.flatMap(({ stem, answer }) => [stem, answer]) ?? []);
  }, [newest]);
  // Works on a copy, since React compares the state by identity and would skip a set changed in
  // place. delete returns false for an id that was not there, and that is when it is added. The
  // button for selecting all instead replaces the set with the ids of the rows loaded so far.
  const toggle = (id: number) => {
    const next = new Set(selected);
    if (!next.delete(id)) next.add(id);
    setSelected(next);
  };
  return (
    <Page
      title="প্রশ্নব্যাংক"
      fill
      onPull={questions.pull}
      head={
        <>
          <ResponsiveCenter maxWidth={820} padding={[0, 16, 10, 16]}>
            <Row gap={8} justify="between">
              <Chips
                label="বিষয়"
                choices={[
                  { value: '', label: 'সব বিষয়' },
                  ...SUBJECTS.map((value) => ({ value, label: value })),
                ]}
                value={subject}
                onChange={setSubject}
              />
              <Button
                kind="outlined"
                fit
                small
                icon={<ListChecks size={18} />}
                onPress={() => setSelected(new Set(questions.value?.rows.map(({ id }) => id)))}
              >
                সব
              </Button>
            </Row>
          </ResponsiveCenter>
          <Renewing of={questions} />
        </>
      }
    >
      <Loaded of={questions}>
        {({ rows, total, turn }) => (
          <ResponsiveCenter maxWidth={820} padding={16}>
            <Column gap={12}>
              <Text note>{`মোট ${total} • ${selected.size} টি নির্বাচিত`}</Text>
              <LightList turn={turn}>
                {rows.map((question) => (
                  <QuestionCard
                    key={question.id}
                    question={question}
                    isSelected={selected.has(question.id)}
                    onPress={() => toggle(question.id)}
                  />
                ))}
              </LightList>
              <PagedFoot of={questions} />
            </Column>
          </ResponsiveCenter>
        )}
      </Loaded>
    </Page>
  );
}

/**
 * Holds no state: the selection comes in from the list, and sets the pressed state, background and
 * border together. The stem is cut to two lines, which bounds the height of a card.
 */
function QuestionCard(props: { question: Question; isSelected: boolean; onPress: () => void }) {
  const { question, isSelected, onPress } = props;
  return (
    <Pressable
      onPress={onPress}
      pressed={isSelected}
      padding={12}
      radius={12}
      background={isSelected ? 'primary-container' : 'surface'}
      border={isSelected ? 'primary' : 'hairline'}
    >
      <Column gap={8}>
        <Row gap={8} align="start">
          <Text mono color="muted">{`#${question.id}`}</Text>
          <RichLine text={question.stem} weight={600} lines={2} grow />
        </Row>
        <Row gap={6} wrap>
          <Pill color="teal">
            <RichLine text={question.answer} size={13} />
          </Pill>
          <Pill color="amber">মাঝারি</Pill>
          <Pill>{question.subject}</Pill>
        </Row>
      </Column>
    </Pressable>
  );
}
