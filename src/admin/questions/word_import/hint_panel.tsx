/*
 * Lists the headings found in a file and shows whether each already has a topic. Colours, note and
 * the button that adds topics all follow from one number, the headings whose topicId is null: at 0
 * the panel is teal and has no button, otherwise it is gold. Nothing is kept here; a press goes
 * out through `onMap` or `onCreate`, and changed hints come back as props.
 */
import { ChevronRight, Circle, CircleCheck, ListPlus, ListTree } from 'lucide-react';
import { Button, Pressable } from '../../../kit/look/button';
import { Icon } from '../../../kit/look/icon';
import { Column, Row } from '../../../kit/look/layout';
import { Text } from '../../../kit/look/text';
import { bn } from '../../../util/digits';
import { placeLabel, type TopicHint } from './parsed_question';

interface Props {
  hints: readonly TopicHint[];
  busy: boolean;
  /**
   * Gets the very object out of `hints`. `WordImport.map` finds the heading by identity, so a copy
   * would match none and change nothing.
   */
  onMap: (hint: TopicHint) => unknown;
  onCreate: () => unknown;
}

/** The headings of the file, each with the topic that its questions are put under. */
export function HintPanel({ hints, busy, onMap, onCreate }: Props) {
  // Counts headings, not questions: one open heading with 40 questions adds 1 here, while its row
  // shows the 40.
  const open = hints.filter(({ topicId }) => topicId === null).length;
  const color = open === 0 ? 'teal' : 'marked';
  return (
    <Column
      background={open === 0 ? 'teal-wash' : 'gold-wash'}
      border={open === 0 ? 'teal' : 'gold-line'}
      radius={12}
      padding={[10, 12, 6, 12]}
      data-key="topic-hints"
    >
      <Row justify="between" wrap>
        <Row gap={8}>
          <Icon of={ListTree} size={18} color={color} />
          <Text size={14.5} weight={700}>
            ফাইলে {bn(hints.length)} টি অধ্যায় পাওয়া গেছে
          </Text>
        </Row>
        {open > 0 && (
          <Button
            kind="text"
            fit
            small
            icon={<ListPlus size={18} />}
            disabled={busy}
            onPress={() => onCreate()}
          >
            {bn(open)} টি বানিয়ে দিন
          </Button>
        )}
      </Row>
      <Text note>
        {open === 0
          ? 'প্রতিটি প্রশ্ন নিজের অধ্যায়েই বসবে — নিচের সাধারণ অধ্যায় আর লাগবে না।'
          : 'যেগুলোর পাশে "বাছুন" লেখা, সেই প্রশ্নগুলো নিচের সাধারণ অধ্যায়ে যাবে।'}
      </Text>
      {hints.map((hint, at) => (
        // biome-ignore lint/suspicious/noArrayIndexKey: two headings may read alike, and none moves
        <HintRow key={at} hint={hint} busy={busy} onPress={() => onMap(hint)} />
      ))}
    </Column>
  );
}

function HintRow(props: { hint: TopicHint; busy: boolean; onPress: () => unknown }) {
  const { hint } = props;
  // The id decides, not the topic's name, as in `placeOf`. A placed heading can still be pressed,
  // to give it another topic.
  const isPlaced = hint.topicId !== null;
  return (
    <Pressable onPress={props.onPress} disabled={props.busy} padding={[7, 0]}>
      <Row gap={10}>
        {isPlaced ? (
          <Icon of={CircleCheck} size={18} color="teal" />
        ) : (
          <Icon of={Circle} size={18} color="orange" />
        )}
        <Column grow>
          <Text size={14} lines={1}>
            {hint.hint}
          </Text>
          <Text size={13} color={isPlaced ? 'teal' : 'orange'} lines={1}>
            {bn(hint.count)} টি প্রশ্ন {isPlaced ? `→ ${placeLabel(hint)}` : '• অধ্যায় বাছুন'}
          </Text>
        </Column>
        <Icon of={ChevronRight} size={18} color="muted" />
      </Row>
    </Pressable>
  );
}
