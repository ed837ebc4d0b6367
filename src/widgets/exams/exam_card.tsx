import { Hourglass, Lock } from 'lucide-react';
import { useEffect } from 'react';
import { Api } from '../../api/api';
import { Button } from '../../kit/look/button';
import { Card, Row } from '../../kit/look/layout';
import { Text } from '../../kit/look/text';
import { useValue } from '../../kit/look/use_value';
import { usePage } from '../../kit/page/page_context';
import { CourseDetailScreen, ExamResultScreen, ExamScreen } from '../../pages';
import { bn } from '../../util/digits';
import { spacedBnMoney } from '../../util/money';
import { asFlag, asList, asMap, asText, type RecordMap } from '../../util/parse';
import { SyllabusPartChips } from '../syllabus/syllabus_part_chips';
import { type ExamDoor, examDoor } from './exam_door';
import { ExamFigures } from './exam_figures';
import { openExam } from './open_exam';
import { StatePill } from './state_pill';

interface Props {
  exam: RecordMap;
  /** For an exam of a course that is not the student's yet: what the course costs, and the way to it. */
  price?: number;
  onBuy?: () => unknown;
  /** What the exam asks stands below its button: it may be long, and the button is what is wanted. */
  buttonFirst?: boolean;
}

/** The exam that matters most now, with all that one wants to know before taking it. */
export function ExamCard({ exam, price, onBuy, buttonFirst }: Props) {
  const upcoming = exam.state === 'UPCOMING';
  const live = exam.state === 'RUNNING' || asFlag(exam.is_live);
  return (
    <Card gap={12}>
      <Row gap={10} align="start">
        <Text size={15} height={1.5} grow>
          {asText(exam.starts_label ?? exam.closes_label)}
        </Text>
        <StatePill live={live} upcoming={upcoming} />
      </Row>
      <Text heading={2}>{asText(exam.title)}</Text>
      <ExamFigures exam={exam} digits={bn} />
      {exam.countdown != null && <Countdown upcoming={upcoming} left={asText(exam.countdown)} />}
      {!buttonFirst && <Syllabus exam={exam} />}
      {onBuy && !upcoming ? (
        <Button kind={live ? 'brand' : 'filled'} onPress={onBuy}>
          {`${spacedBnMoney(price ?? 0)} কিনে অংশ নিন`}
        </Button>
      ) : (
        <Door exam={exam} live={live} />
      )}
      {buttonFirst && <Syllabus exam={exam} />}
    </Card>
  );
}

function Syllabus({ exam }: { exam: RecordMap }) {
  const syllabus = asText(exam.syllabus).trim();
  return (
    <>
      <SyllabusPartChips
        parts={asList(exam.syllabus_parts).map(asMap)}
        heading="সিলেবাস — যেসব অংশ থেকে"
      />
      {syllabus && (
        <Text note lines={3}>
          {syllabus}
        </Text>
      )}
    </>
  );
}

const Countdown = ({ upcoming, left }: { upcoming: boolean; left: string }) => (
  <Text size={14} weight={600} color={upcoming ? 'deep-orange' : 'deep-gold'}>
    <Row gap={6}>
      <Hourglass size={16} />
      {`${upcoming ? 'শুরু হতে' : 'বাকি'} ${left}`}
    </Row>
  </Text>
);

const WORDS: Record<ExamDoor, string> = {
  exam: 'পরীক্ষা দিন',
  written: 'লিখিত পরীক্ষা — প্রশ্ন দেখুন ও খাতা জমা দিন',
  result: 'ফলাফল দেখুন',
  soon: 'শীঘ্রই শুরু হবে',
  course: 'কোর্সটি নিয়ে অংশ নিন',
  premium: 'শুধু প্রিমিয়াম সদস্যদের জন্য',
};

/** The page behind the card's button: its code is fetched ahead, as most people open the exam they see. */
const NEXT: { [door in ExamDoor]?: { preload(): Promise<unknown> } } = {
  exam: ExamScreen,
  result: ExamResultScreen,
  course: CourseDetailScreen,
};

function Door({ exam, live }: Pick<Props, 'exam'> & { live: boolean }) {
  const page = usePage();
  const door = examDoor(exam, useValue(Api.user));
  const gated = door === 'course' || door === 'premium';
  useEffect(() => {
    NEXT[door]?.preload().catch(() => {});
  }, [door]);
  return (
    <Button
      kind={live ? 'brand' : 'filled'}
      icon={gated && <Lock size={18} />}
      disabled={door === 'soon'}
      onPress={() => openExam(page, exam)}
    >
      {WORDS[door]}
    </Button>
  );
}
