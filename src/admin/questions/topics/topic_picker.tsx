import './topic_picker.css';
import { ChevronDown, Pencil, Plus } from 'lucide-react';
import { useEffect, useEffectEvent, useState } from 'react';
import { FieldButton } from '../../../kit/fields/field_button';
import { Select } from '../../../kit/fields/select';
import { showSnack } from '../../../kit/layers/messenger';
import { IconButton } from '../../../kit/look/button';
import { Text } from '../../../kit/look/text';
import { useValue } from '../../../kit/look/use_value';
import { useLoad } from '../../../kit/page/load';
import { usePage } from '../../../kit/page/page_context';
import { findTopic, type Subject, Taxonomy, type Topic, type TopicSelection } from './taxonomy';
import { TopicDialog } from './topic_dialog';

interface Props {
  /**
   * Called with every choice: null where no topic is chosen. `isPicked` tells whether it is another one than
   * the initial topic.
   */
  onChanged: (topic: TopicSelection | null, isPicked: boolean) => void;
  /** The topic that is chosen at first, by its id or, without one, by its name. */
  initialTopicId?: number | null;
  initialSubject?: string;
  initialTopic?: string;
  /** Makes the fields lower and leaves out the line of help. */
  dense?: boolean;
}

interface Picked {
  subjectId: number | null;
  topicId: number | null;
}

/** Chooses the topic of questions. Topics can also be added and renamed here. */
export function TopicPicker({ onChanged, dense = false, ...initial }: Props) {
  const page = usePage();
  const subjects = useValue(Taxonomy.latest);
  const tree = useLoad(Taxonomy.load, []);
  const isLoading = tree.busy && subjects.length === 0;
  /** The person's own choice; null while the initial topic is chosen. */
  const [picked, setPicked] = useState<Picked | null>(null);
  const first = findTopic(subjects, isFirst(initial));
  const chosen = picked ? findTopic(subjects, ({ id }) => id === picked.topicId) : first;
  const subjectId = chosen?.subjectId ?? picked?.subjectId ?? null;
  const subject = subjects.find(({ id }) => id === subjectId);
  const topic = subject?.topics.find(({ id }) => id === chosen?.topicId);

  const tell = useEffectEvent(() => onChanged(chosen, picked !== null));
  // Tells the owner also when the chosen topic is renamed or moved elsewhere.
  // biome-ignore lint/correctness/useExhaustiveDependencies: told when it reads otherwise than before
  useEffect(() => tell(), [JSON.stringify(chosen)]);

  const pick = (topicId: number) =>
    setPicked(topicId === first?.topicId ? null : { subjectId, topicId });
  const edit = async (topic?: Topic) => {
    const saved = await page.dialog<{ id: number; name: string }>(() => (
      <TopicDialog subjectId={subjectId} topic={topic} />
    ));
    if (!saved) return;
    const now = await Taxonomy.load().catch(() => []);
    if (findTopic(now, ({ id }) => id === saved.id)) pick(saved.id);
    if (!topic && page.shown) showSnack(`অধ্যায় "${saved.name}" প্রস্তুত ✓`);
  };

  return (
    <div className="topic-picker">
      <div>
        {subjects.length > 0 || isLoading ? (
          <Select
            small={dense}
            label="বিষয়"
            hint={isLoading ? 'লোড হচ্ছে…' : 'বাছুন'}
            choices={subjects.map(({ id, name }) => ({ value: id, label: name }))}
            value={subjectId}
            disabled={isLoading}
            onChange={(id) => {
              // Choosing the same subject again keeps the topic.
              if (id !== subjectId) setPicked({ subjectId: id, topicId: null });
            }}
          />
        ) : (
          // While the list is missing, a press loads it again.
          <FieldButton
            small={dense}
            label="বিষয়"
            hint="বাছুন"
            text={null}
            opens="menu"
            trailing={<ChevronDown size={20} />}
            onPress={() => tree.reload()}
          />
        )}
        <Select
          small={dense}
          label="অধ্যায়"
          hint={subjectId === null ? 'আগে বিষয়' : 'বাছুন'}
          choices={(subject?.topics ?? []).map((topic) => ({
            value: topic.id,
            label: topicLabel(topic),
          }))}
          value={topic?.id ?? null}
          disabled={!subject?.topics.length}
          onChange={(topicId) => topicId !== null && pick(topicId)}
        />
        <div className="topic-picker-buttons">
          <IconButton
            icon={<Plus size={22} />}
            label="নতুন অধ্যায় যোগ করুন"
            color="primary"
            disabled={isLoading}
            onPress={() => edit()}
          />
          <IconButton
            icon={<Pencil size={20} />}
            label="অধ্যায়ের নাম বদলাও"
            disabled={!topic}
            onPress={() => edit(topic)}
          />
        </div>
        {!dense && (
          <div className="topic-picker-help">
            <Text size={11.5} color="muted">
              তালিকায় না থাকলে ➕ দিয়ে নতুন অধ্যায় (দরকারে নতুন বিষয়ও) বানান।
            </Text>
          </div>
        )}
      </div>
    </div>
  );
}

const topicLabel = ({ name, count }: Topic): string => (count > 0 ? `${name} (${count})` : name);

/** Finds the topic that is chosen at first. */
const isFirst =
  ({ initialTopicId, initialSubject, initialTopic }: Omit<Props, 'onChanged'>) =>
  (topic: Topic, subject: Subject): boolean =>
    initialTopicId == null
      ? Boolean(initialTopic) &&
        topic.name === initialTopic &&
        (!initialSubject || subject.name === initialSubject)
      : topic.id === initialTopicId;
