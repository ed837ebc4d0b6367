import './tutor_screen.css';
import { Bot } from 'lucide-react';
import { useState } from 'react';
import { TutorApi } from '../api/tutor_calls';
import { Icon } from '../kit/look/icon';
import { Box, Column, ResponsiveCenter } from '../kit/look/layout';
import { Text } from '../kit/look/text';
import { useValue } from '../kit/look/use_value';
import { Page } from '../kit/page/page';
import { QuestionBox } from './question_box';
import { Talk } from './talk';

interface Props {
  /** The question of the bank that the talk is about. */
  questionId?: number;
  /** Stands in the box already, and waits for the student to send it. */
  prefill?: string;
}

/** Asks the tutor, who answers in plain words. What was said goes with the page. */
export function TutorScreen({ questionId, prefill = '' }: Props) {
  const [talk] = useState(() => new Talk(TutorApi.tutorAsk, questionId ?? null));
  const messages = useValue(talk.messages);
  const waiting = useValue(talk.waiting);
  return (
    <Page
      title="AI টিউটর"
      fill
      messages={messages.length}
      foot={
        <ResponsiveCenter maxWidth={820} padding={[8, 10, 8, 12]}>
          {waiting && (
            <Box padding={[0, 0, 6, 0]}>
              <Text note>টিউটর ভাবছে…</Text>
            </Box>
          )}
          <QuestionBox start={prefill} waiting={waiting} onSend={(text) => talk.say(text)} />
        </ResponsiveCenter>
      }
    >
      {messages.length === 0 ? (
        <Welcome />
      ) : (
        <ResponsiveCenter maxWidth={820} padding={[12, 12, 2, 12]}>
          <div className="tutor-talk" role="log">
            {messages.map(({ text, mine }, at) => (
              // biome-ignore lint/suspicious/noArrayIndexKey: messages stay in their places
              <div key={at} className="tutor-bubble" data-mine={mine || undefined}>
                {text}
              </div>
            ))}
          </div>
        </ResponsiveCenter>
      )}
    </Page>
  );
}

const Welcome = () => (
  <Column grow align="center" justify="center" gap={8} padding={[12, 24]}>
    <Icon of={Bot} size={52} color="primary" />
    <Text align="center" size={16}>
      "কেন এই উত্তর?" — যেকোনো প্রশ্ন লিখুন
    </Text>
    <Text align="center" note>
      বাংলায় concept বুঝিয়ে দেবে
    </Text>
  </Column>
);
