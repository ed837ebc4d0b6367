/*
 * Draws the profile's links to other pages as one card for each group in `hubs`. The table is
 * fixed data, and `LinkRow` turns each entry into a row that pushes its `view` onto the page
 * stack. A link with a `lock` first goes through `openUnlessLocked`, one without opens at once.
 */
import { ChevronRight } from 'lucide-react';
import type { ReactNode } from 'react';
import { Pressable } from '../kit/look/button';
import { Icon } from '../kit/look/icon';
import { Card, Row } from '../kit/look/layout';
import { Text } from '../kit/look/text';
import { usePage } from '../kit/page/page_context';
import {
  BookmarksScreen,
  ExamSectionsScreen,
  HistoryScreen,
  LibraryScreen,
  ProgressScreen,
  StoreHubScreen,
  SubscriptionScreen,
  TransactionsScreen,
} from '../pages';
import { HiddenFeatures, type LockedFeature, openUnlessLocked } from '../widgets/hidden_features';

interface Link {
  /**
   * Also the React key of the row, so it must be unique within its group, and the name that
   * `openUnlessLocked` is given.
   */
  label: string;
  /** The page that the link opens. */
  view: ReactNode;
  /** The feature behind it, which administrators may lock: the link stays in sight then. */
  lock?: LockedFeature;
}

/**
 * The elements in `view` are made once, when the module loads. That draws nothing yet: a screen is
 * rendered only after it is pushed. Two links may lead to the same screen, as the first two do, as
 * long as their labels differ.
 */
const hubs: { title: string; links: Link[] }[] = [
  {
    title: 'পরীক্ষা',
    links: [
      { label: 'পরীক্ষা দিন', view: <ExamSectionsScreen /> },
      { label: 'লাইভ পরীক্ষা', view: <ExamSectionsScreen /> },
      { label: 'বুকমার্ক', view: <BookmarksScreen /> },
      { label: 'আমার অগ্রগতি', view: <ProgressScreen /> },
      { label: 'আমার ফলাফল', view: <HistoryScreen /> },
    ],
  },
  {
    title: 'পড়াশোনা',
    links: [
      { label: 'স্টোর', view: <StoreHubScreen />, lock: 'store' },
      { label: 'প্রিমিয়াম', view: <SubscriptionScreen /> },
      { label: 'আমার লাইব্রেরি', view: <LibraryScreen /> },
    ],
  },
  { title: 'পেমেন্ট', links: [{ label: 'লেনদেন হিস্ট্রি', view: <TransactionsScreen /> }] },
];

/** The student's other pages, by what they are for. */
export function ProfileLinks() {
  // The title serves as the key of the card, so no two groups may share one.
  return hubs.map(({ title, links }) => (
    <Card key={title} padding={[14, 16, 6, 16]}>
      <Text heading={2}>{title}</Text>
      {links.map((link) => (
        <LinkRow key={link.label} {...link} />
      ))}
    </Card>
  ));
}

function LinkRow({ label, view, lock }: Link) {
  const page = usePage();
  // Made once for both cases, so a locked feature that is open to the person leads to the same
  // page as a plain link.
  const open = () => void page.push(view);
  // The lock is handed over as a function, so its state is read when `openUnlessLocked` asks after
  // a tap, not when the row is drawn.
  return (
    <Pressable
      onPress={() =>
        lock ? openUnlessLocked(label, () => HiddenFeatures.locked(lock), open) : open()
      }
    >
      <Row minHeight={48} gap={8}>
        <Text size={15} grow>
          {label}
        </Text>
        <Icon of={ChevronRight} size={20} color="muted" />
      </Row>
    </Pressable>
  );
}
