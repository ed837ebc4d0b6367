import { ChevronRight } from 'lucide-react';
import type { ReactNode } from 'react';
import { Pressable } from '../kit/look/button';
import { Icon } from '../kit/look/icon';
import { Card, Row } from '../kit/look/layout';
import { Text } from '../kit/look/text';
import { usePage } from '../kit/page/page_context';
import { BookmarksScreen, ExamSectionsScreen, HistoryScreen, ProgressScreen } from '../pages';

interface Link {
  label: string;
  /** What it opens. A page that is not built yet has no entry on the screen. */
  view?: ReactNode;
}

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
    links: [{ label: 'স্টোর' }, { label: 'প্রিমিয়াম' }, { label: 'আমার লাইব্রেরি' }],
  },
  { title: 'পেমেন্ট', links: [{ label: 'লেনদেন হিস্ট্রি' }] },
];

/** The student's other pages, by what they are for. */
export function ProfileLinks() {
  return hubs.map(({ title, links }) => {
    const built = links.filter(({ view }) => view !== undefined);
    if (built.length === 0) return null;
    return (
      <Card key={title} padding={[14, 16, 6, 16]}>
        <Text size={16} weight={600} heading={2}>
          {title}
        </Text>
        {built.map((link) => (
          <LinkRow key={link.label} {...link} />
        ))}
      </Card>
    );
  });
}

function LinkRow({ label, view }: Link) {
  const page = usePage();
  return (
    <Pressable onPress={() => void page.push(view)}>
      <Row minHeight={48} gap={8}>
        <Text size={15} grow>
          {label}
        </Text>
        <Icon of={ChevronRight} size={20} color="muted" />
      </Row>
    </Pressable>
  );
}
