import { Check } from 'lucide-react';
import { useState } from 'react';
import { Button } from '../../../kit/look/button';
import { Column } from '../../../kit/look/layout';
import { Text } from '../../../kit/look/text';
import type { TopicSelection } from './taxonomy';
import { TopicPicker } from './topic_picker';

interface Props {
  /** How many questions get the new topic. */
  count: number;
  close: (topic: TopicSelection) => void;
}

/** Asks which topic the selected questions go to, and closes with it. Whoever opened the sheet moves them. */
export function BulkTopicSheet({ count, close }: Props) {
  const [topic, setTopic] = useState<TopicSelection | null>(null);
  return (
    <Column gap={14} padding={[4, 16, 16, 16]}>
      <Column gap={4}>
        <Text heading={2}>{count} টি প্রশ্নের অধ্যায় বসাও</Text>
        <Text note>বাছাই করা প্রশ্নগুলো এই বিষয়/অধ্যায়ে সরে যাবে। প্রশ্ন বা উত্তর বদলাবে না।</Text>
      </Column>
      <TopicPicker onChanged={setTopic} />
      <Button
        icon={<Check size={20} />}
        disabled={!topic}
        onPress={() => {
          if (topic) close(topic);
        }}
      >
        <Text inline lines={1}>
          {topic ? `"${topic.topic}"-এ বসিয়ে দিন` : 'অধ্যায় বাছুন'}
        </Text>
      </Button>
    </Column>
  );
}
