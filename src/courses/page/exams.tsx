import { ChevronDown, ChevronUp, type LucideIcon } from 'lucide-react';
import { useState } from 'react';
import type { Color } from '../../kit/look/box';
import { Button } from '../../kit/look/button';
import { Column, Row } from '../../kit/look/layout';
import { LongList } from '../../kit/page/long_list';
import { bn } from '../../util/digits';
import type { RecordMap } from '../../util/parse';
import { ExamCard } from '../../widgets/exams/exam_card';
import { ExamRow } from '../../widgets/exams/exam_row';
import { askToBuyCourse } from '../../widgets/exams/open_exam';
import { SectionLabel } from './section_label';
import { SectionTitle } from './section_title';

/** How many exams stand below the first one before the others are asked for. */
const FEW = 2;

interface Props {
  icon: LucideIcon;
  color: Color;
  title: string;
  exams: RecordMap[];
  /** Above the exams after the first, and the key of what shows the rest of them. */
  moreTitle: string;
  moreKey: string;
  unlocked: boolean;
  /** What the course costs, and the way to it. */
  price: number;
  onBuy: () => unknown;
}

/** Exams of a course: the first with all that is known of it, the others in rows. */
export function Exams({ exams: [first, ...others], unlocked, ...props }: Props) {
  const [all, setAll] = useState(false);
  if (!first) return null;
  const hidden = others.length - FEW;
  const More = all ? ChevronUp : ChevronDown;
  return (
    <Column gap={10}>
      <SectionLabel icon={props.icon} text={props.title} color={props.color} />
      <ExamCard exam={first} price={props.price} onBuy={unlocked ? undefined : props.onBuy} />
      {others.length > 0 && (
        <>
          <SectionTitle>{props.moreTitle}</SectionTitle>
          <LongList>
            {others.slice(0, all ? undefined : FEW).map((exam) => (
              <ExamRow key={exam.id} exam={exam} onPress={unlocked ? undefined : askToBuyCourse} />
            ))}
          </LongList>
        </>
      )}
      {hidden > 0 && (
        <Row>
          <Button
            kind="text"
            data-key={props.moreKey}
            icon={<More size={18} />}
            onPress={() => setAll(!all)}
          >
            {all ? 'কম দেখান' : `আরও ${bn(hidden)}টি পরীক্ষা দেখুন`}
          </Button>
        </Row>
      )}
    </Column>
  );
}
