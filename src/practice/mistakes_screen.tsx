/*
 * Shows the student's mistakes grouped by exam, with chips that narrow them and buttons that start
 * a practice from them. `load` reads the book and preloads its cards, then the screen keeps the
 * groups that hold at least one wanted question. The chosen chip is a single state read at two
 * speeds: at once by the chips and the retest, deferred by the list. A retest opens on the root
 * navigator and carries the filter along as `mo`.
 */
import { BadgeCheck, RotateCcw } from 'lucide-react';
import { useDeferredValue, useState } from 'react';
import { PracticeApi } from '../api/practice_calls';
import { type ChipChoice, Chips } from '../kit/fields/chips';
import { Button } from '../kit/look/button';
import { Empty } from '../kit/look/empty';
import { Icon } from '../kit/look/icon';
import { Column, ResponsiveCenter } from '../kit/look/layout';
import { Text } from '../kit/look/text';
import { Heading } from '../kit/page/bar';
import { Loaded, useLoad } from '../kit/page/load';
import { LongList } from '../kit/page/long_list';
import { rootNavigator } from '../kit/page/navigator';
import { Page } from '../kit/page/page';
import { usePage } from '../kit/page/page_context';
import { Renewing } from '../kit/page/renewing';
import { ExamHomeScreen, PracticeScreen } from '../pages';
import { bn } from '../util/digits';
import { preloadCards } from '../widgets/questions/questions';
import { isWanted, type MistakeBook, type Mistakes, readBook } from './mistake_book';
import { MistakeGroup } from './mistake_group';

async function load(): Promise<MistakeBook> {
  const book = readBook(await PracticeApi.mistakes());
  // Awaited before the book is handed over, so the list is not drawn until the preload has
  // finished. If the preload rejects, the whole load fails with it.
  await preloadCards(book.groups.flatMap(({ questions }) => questions));
  return book;
}

/** What the student got wrong or left blank in past exams, to be asked again until it is right. */
export function MistakesScreen({ embedded = false }: { embedded?: boolean }) {
  const book = useLoad(load, []);
  const [filter, setFilter] = useState<Mistakes>('all');
  // The chip answers the tap at once. Hundreds of cards may take a moment.
  const shown = useDeferredValue(filter);
  // A null `mev` asks for mistakes from the whole book; a group passes its exam event id instead.
  // It reads `filter` and not `shown`, so a retest pressed right after a chip asks for what that
  // chip says, even while the list still lags behind.
  const retest = (title: string, mev: number | null = null) =>
    void rootNavigator.push(<PracticeScreen title={title} mq mev={mev} mo={filter} />);
  return (
    <Page
      title={embedded && book.value ? nameOf(book.value) : 'ভুল খাতা'}
      embedded={embedded}
      fill
      head={<Renewing of={book} />}
      onPull={book.pull}
    >
      <Loaded of={book} retry={false}>
        {(value) => {
          // Only a book without any mistakes ends here. A filter that matches nothing still draws
          // the head, because the student needs the chips to get back to the other questions.
          if (value.total === 0) return <NoMistakes />;
          // One wanted question is enough to keep a group. The group is passed on whole, together
          // with the same deferred filter, so the group and the list agree on what is shown.
          const groups = value.groups.filter(({ questions }) =>
            questions.some((question) => isWanted(question, shown)),
          );
          return (
            <ResponsiveCenter maxWidth={760} padding={16}>
              <Column gap={16}>
                <Head
                  book={value}
                  filter={filter}
                  onFilter={setFilter}
                  onRetest={groups.length > 0 ? () => retest('ভুল খাতার পরীক্ষা') : undefined}
                />
                <LongList>
                  {groups.map((group) => (
                    <MistakeGroup
                      key={group.examEventId ?? group.title}
                      group={group}
                      filter={shown}
                      onRetest={() => retest(`${group.title} — ভুল`, group.examEventId)}
                    />
                  ))}
                </LongList>
              </Column>
            </ResponsiveCenter>
          );
        }}
      </Loaded>
    </Page>
  );
}

/**
 * A total of 12 gives the name with ১২ in brackets, while 0 gives the bare name. The page title
 * uses it only when embedded and loaded; the heading uses it whenever the head is drawn.
 */
const nameOf = ({ total }: MistakeBook) => (total > 0 ? `ভুল খাতা (${bn(total)})` : 'ভুল খাতা');

interface HeadProps {
  book: MistakeBook;
  filter: Mistakes;
  onFilter: (filter: Mistakes) => void;
  /** Left out while there is nothing to ask. */
  onRetest: (() => unknown) | undefined;
}

function Head({ book, filter, onFilter, onRetest }: HeadProps) {
  // The figures come from the book and not from the filtered groups, so they stay the same
  // whichever chip is chosen.
  const choices: ChipChoice<Mistakes>[] = [
    { value: 'all', label: `সব ${bn(book.total)}`, fill: 'brand' },
    { value: 'wrong', label: `ভুল দাগানো ${bn(book.wrong)}`, fill: 'error' },
    { value: 'blank', label: `না দাগানো ${bn(book.blank)}`, fill: 'grey' },
  ];
  return (
    <Column gap={12}>
      <Column gap={2}>
        <Heading>{nameOf(book)}</Heading>
        <Text note>একবার সঠিক উত্তর দিলে প্রশ্নটি এখান থেকে চলে যাবে</Text>
      </Column>
      <Chips label="কোন ভুলগুলো" choices={choices} value={filter} onChange={onFilter} />
      <Button icon={<RotateCcw size={20} />} disabled={!onRetest} onPress={onRetest}>
        ভুলের উপর আবার পরীক্ষা দিন
      </Button>
      <Text note>সর্বোচ্চ ২০টি প্রশ্ন নিয়ে অনুশীলন — সঠিক হলে প্রশ্নটি ভুল খাতা থেকে বাদ যাবে</Text>
    </Column>
  );
}

function NoMistakes() {
  const page = usePage();
  return (
    <Empty
      icon={<Icon of={BadgeCheck} size={64} color="teal" />}
      action={
        <Button fit onPress={() => void page.push(<ExamHomeScreen />)}>
          পরীক্ষা দিন
        </Button>
      }
    >
      {'কোনো ভুল নেই! 🎉\nপরীক্ষা দিলে ভুল প্রশ্ন এখানে জমা হবে।'}
    </Empty>
  );
}
