import './topic_picker.css';
import { ChevronDown, Pencil, Plus } from 'lucide-react';
import { useEffect, useEffectEvent, useRef, useState } from 'react';
import { FieldButton } from '../../../kit/fields/field_button';
import { Select } from '../../../kit/fields/select';
import { showSnack } from '../../../kit/layers/messenger';
import { IconButton } from '../../../kit/look/button';
import { Text } from '../../../kit/look/text';
import { usePage } from '../../../kit/page/page_context';
import { findTopic, type Subject, Taxonomy, type Topic, type TopicSelection } from './taxonomy';
import { TopicDialog } from './topic_dialog';

interface Props {
  /** Hears of every choice: null while there is a subject without a topic, or neither. */
  onChanged: (topic: TopicSelection | null) => void;
  /** What is chosen first, by its id or, without one, by its name. */
  initialTopicId?: number | null;
  initialSubject?: string;
  initialTopic?: string;
  /** Lower, and without the line of help. */
  dense?: boolean;
}

/** Chooses the topic that questions belong to; a new one can be made here, and one named anew. */
export function TopicPicker({ onChanged, dense = false, ...initial }: Props) {
  const page = usePage();
  const [subjects, setSubjects] = useState<readonly Subject[]>([]);
  const [subjectId, setSubjectId] = useState<number | null>(null);
  const [topicId, setTopicId] = useState<number | null>(null);
  const [isLoading, setLoading] = useState(true);
  const isShown = useRef(false);
  const subject = subjects.find(({ id }) => id === subjectId);
  const topic = subject?.topics.find(({ id }) => id === topicId);

  const choose = (chosen: TopicSelection | null) => {
    if (chosen) {
      setSubjectId(chosen.subjectId);
      setTopicId(chosen.topicId);
    }
    onChanged(chosen);
  };

  const load = async () => {
    setLoading(true);
    const tree = await Taxonomy.load().catch(() => null);
    if (!isShown.current) return;
    setLoading(false);
    if (!tree) return;
    setSubjects(tree);
    choose(findTopic(tree, isFirst(initial)));
  };
  const begin = useEffectEvent(load);
  useEffect(() => {
    isShown.current = true;
    void begin();
    return () => {
      isShown.current = false;
    };
  }, []);

  /** Shows what was changed. Where the new list doesn't come, the old one stands. */
  const renew = async (changedId: number) => {
    setLoading(true);
    const tree = await Taxonomy.load(true).catch(() => null);
    if (!isShown.current) return;
    setLoading(false);
    if (!tree) return;
    setSubjects(tree);
    const chosen = findTopic(tree, ({ id }) => id === changedId);
    if (chosen) choose(chosen);
  };

  const edit = async (topic?: Topic) => {
    const saved = await page.dialog<{ id: number; name: string }>(() => (
      <TopicDialog subjects={subjects} subjectId={subjectId} topic={topic} />
    ));
    if (!saved || !isShown.current) return;
    await renew(saved.id);
    if (!topic && isShown.current) showSnack(`অধ্যায় "${saved.name}" প্রস্তুত ✓`);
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
              // Chosen once more, it keeps its topic.
              if (id === subjectId) return;
              setSubjectId(id);
              setTopicId(null);
              onChanged(null);
            }}
          />
        ) : (
          // Where the list did not come, a press asks for it once more.
          <FieldButton
            small={dense}
            label="বিষয়"
            hint="বাছুন"
            text={null}
            opens="menu"
            trailing={<ChevronDown size={20} />}
            onPress={load}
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
          value={topicId}
          disabled={!subject?.topics.length}
          onChange={(id) => choose(findTopic(subjects, (topic) => topic.id === id))}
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

/** Whether a topic is the one to begin with. */
const isFirst =
  ({ initialTopicId, initialSubject, initialTopic }: Omit<Props, 'onChanged'>) =>
  (topic: Topic, subject: Subject): boolean =>
    initialTopicId == null
      ? Boolean(initialTopic) &&
        topic.name === initialTopic &&
        (!initialSubject || subject.name === initialSubject)
      : topic.id === initialTopicId;
