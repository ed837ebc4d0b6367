import { UserRound } from 'lucide-react';
import { useEffect, useState } from 'react';
import { ExamApi } from '../api/exam_calls';
import { steadyNow } from '../device/steady_clock';
import { Form } from '../kit/fields/form';
import { TextField } from '../kit/fields/text_field';
import { Button } from '../kit/look/button';
import { Icon } from '../kit/look/icon';
import { Card, Column, Row } from '../kit/look/layout';
import { Text } from '../kit/look/text';
import { rootNavigator } from '../kit/page/navigator';
import { usePage } from '../kit/page/page_context';
import { ExamScreen } from '../pages';
import { Refusal } from '../util/failure';
import { asText } from '../util/parse';

/** A visitor without an account takes the exam with a name and a number. */
export function GuestStartForm(props: { examEventId: number; onSignIn: () => void }) {
  const { examEventId } = props;
  const page = usePage();
  const [name, setName] = useState('');
  const [mobile, setMobile] = useState('');
  useEffect(() => {
    ExamScreen.preload().catch(() => {});
  }, []);

  const start = async () => {
    const number = mobile.trim();
    if (!name.trim()) throw new Refusal('নাম লিখুন।', 'name');
    if (number.length < 6) throw new Refusal('সঠিক মোবাইল নম্বর দিন।', 'mobile');
    const payload = await ExamApi.guestStart(examEventId, name.trim(), number);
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
