import { UserRound } from 'lucide-react';
import { useEffect, useRef, useState } from 'react';
import { ExamApi } from '../api/exam_calls';
import { steadyNow } from '../device/steady_clock';
import { Form } from '../kit/fields/form';
import { TextField } from '../kit/fields/text_field';
import { Button } from '../kit/look/button';
import { Icon } from '../kit/look/icon';
import { Card, Column, Row } from '../kit/look/layout';
import { Text } from '../kit/look/text';
import { type PageRoute, rootNavigator } from '../kit/page/navigator';
import { usePage } from '../kit/page/page_context';
import { ExamScreen } from '../pages';
import { preloadFormulas } from '../question_text/formulas';
import { Refusal, withLimit } from '../util/failure';
import { asText } from '../util/parse';
import { ExamDialog } from '../widgets/exams/exam_dialog';
import { rulesDialog } from '../widgets/exams/exam_rules';

/** How long, in milliseconds, the exam's own rules are waited for. Without them the usual ones are shown. */
const RULES_LIMIT = 5000;

async function acceptsRules(page: PageRoute, examEventId: number): Promise<boolean> {
  const rules = await withLimit(ExamApi.examRules(examEventId), RULES_LIMIT).catch(() => null);
  // Most papers have formulas: while the rules are read there is time for them.
  void preloadFormulas().catch(() => {});
  const answer = await page.dialog<'no' | 'yes'>(
    (close) => <ExamDialog asked={rulesDialog(asText(rules?.warning), false)} onAnswer={close} />,
    { dismissible: 'back' },
  );
  return answer === 'yes';
}

/** A visitor without an account takes the exam with a name and a number. */
export function GuestStartForm(props: { examEventId: number; onSignIn: () => void }) {
  const { examEventId } = props;
  const page = usePage();
  const [name, setName] = useState('');
  const [mobile, setMobile] = useState('');
  /** Whoever has accepted the rules, and was refused for another reason, doesn't read them again. */
  const accepted = useRef(false);
  useEffect(() => {
    ExamScreen.preload().catch(() => {});
  }, []);

  const start = async () => {
    const number = mobile.trim();
    if (!name.trim()) throw new Refusal('নাম লিখুন।', 'name');
    if (number.length < 6) throw new Refusal('সঠিক মোবাইল নম্বর দিন।', 'mobile');
    // The clock runs from the start on, so the rules come first.
    accepted.current ||= await acceptsRules(page, examEventId);
    if (!accepted.current) return;
    const payload = await ExamApi.guestStart(examEventId, name.trim(), number);
    accepted.current = false;
    const arrived = steadyNow();
    const guest = { token: asText(payload.guest_token), mobile: number, payload, arrived };
    if (page.shown) void rootNavigator.push(<ExamScreen examEventId={examEventId} guest={guest} />);
  };

  return (
    <Card gap={16}>
      <Column gap={4}>
        <Row gap={8}>
          <Icon of={UserRound} size={20} color="primary" />
          <Text heading={2}>গেস্ট হিসেবে দিন</Text>
        </Row>
        <Text note>নাম ও মোবাইল দিয়ে এখনই পরীক্ষা দিতে পারেন — পরে এই মোবাইল দিয়েই ফল দেখবেন।</Text>
      </Column>
      <Form onSubmit={start}>
        <TextField
          label="নাম"
          value={name}
          onChange={setName}
          name="name"
          autoComplete="name"
          autoCapitalize="words"
          enterKeyHint="next"
          data-key="name"
        />
        <TextField
          label="মোবাইল নম্বর"
          value={mobile}
          onChange={setMobile}
          name="tel"
          autoComplete="tel"
          inputMode="tel"
          enterKeyHint="done"
          data-key="mobile"
        />
        <Button kind="brand" submit>
          পরীক্ষা শুরু করুন
        </Button>
      </Form>
      <Column align="center">
        <Button kind="text" onPress={props.onSignIn}>
          অ্যাকাউন্ট আছে? লগইন করুন
        </Button>
      </Column>
    </Card>
  );
}
