/*
 * Tells a student the terms of the exam before it is started: the minutes for writing, the further
 * minutes for photos, and the full marks. The figures come from `event`; the press goes to
 * `onStart`, and the caller's `busy` keeps the button shut meanwhile.
 */
import { Award, Camera, type LucideIcon, Play, Send, Timer } from 'lucide-react';
import { Button } from '../kit/look/button';
import { Icon } from '../kit/look/icon';
import { Card, Row } from '../kit/look/layout';
import { Text } from '../kit/look/text';
import { bn } from '../util/digits';
import { asNum, asText, type JsonMap } from '../util/parse';
import { graceOf } from './written_record';

/** What a student should know before the clock starts. */
export function StartCard(props: { event: JsonMap; busy: boolean; onStart: () => unknown }) {
  // Being busy shows in the label, the missing icon and the disabled state; the button's own
  // `busy` stays false.
  const { event, busy } = props;
  // Without marks this is 0, and their line is left out.
  const marks = asNum(event.total_marks) ?? 0;
  return (
    <Card gap={14} padding={20} data-key="written-start">
      <Text heading={2}>পরীক্ষা শুরু করুন</Text>
      <Fact icon={Timer}>
        {`সময় ${bn(asText(event.duration_mins))} মিনিট — "পরীক্ষা শুরু করুন" চাপলেই প্রশ্ন খুলবে, ঘড়ি তখন থেকে চলবে (থামানো যায় না)।`}
      </Fact>
      <Fact icon={Camera}>
        {`প্রশ্নপত্রের নিচেই খাতার ছবি দেওয়া আর জমার বোতাম। লেখার সময় শেষ হলে প্রশ্ন বন্ধ হয়ে যাবে — তারপর ছবি তুলে জমা দিতে আরও ${bn(graceOf(event))} মিনিট।`}
      </Fact>
      <Fact icon={Send}>আগেই শেষ হলে আগেই জমা দিতে পারবেন।</Fact>
      {marks > 0 && <Fact icon={Award}>{`পূর্ণমান ${bn(marks)}।`}</Fact>}
      <Button
        kind="brand"
        icon={!busy && <Play size={18} />}
        disabled={busy}
        busy={false}
        onPress={() => props.onStart()}
        data-key="written-start-btn"
      >
        {busy ? 'শুরু হচ্ছে…' : 'পরীক্ষা শুরু করুন'}
      </Button>
    </Card>
  );
}

/**
 * `children` is one string, so a line with a figure in it has to be one template: text mixed with
 * braces would arrive as an array.
 */
const Fact = ({ icon, children }: { icon: LucideIcon; children: string }) => (
  <Row gap={12} align="start">
    <Icon of={icon} size={22} color="primary" />
    <Text height={1.55} grow>
      {children}
    </Text>
  </Row>
);
