/*
 * Draws one question: checkbox and stem, options with the right one marked, explanation, then
 * notes on its topic, its warnings and the bank's question that it would change. Ticking, picking
 * an option and typing in the fields all leave through the same `onChange` as a partial question,
 * and the new state comes back as a prop. Only whether the fields are open is kept here.
 */
import { ChevronUp, CircleAlert, Folder, FolderX, Info, Pencil } from 'lucide-react';
import { type ReactNode, useId, useState } from 'react';
import { Checkbox } from '../../../kit/fields/switch';
import type { Color } from '../../../kit/look/box';
import { Button } from '../../../kit/look/button';
import { Icon } from '../../../kit/look/icon';
import { Box, Column, Row } from '../../../kit/look/layout';
import { Text } from '../../../kit/look/text';
import { RichBody, RichLine } from '../../../question_text/rich_text';
import { asText } from '../../../util/parse';
import { letterOf, type ParsedQuestion } from './parsed_question';
import { QuestionFields } from './question_fields';

interface Props {
  question: ParsedQuestion;
  /** The topic that the question gets by its heading; null while the heading has none. */
  place: string | null;
  onChange: (part: Partial<ParsedQuestion>) => void;
}

/** One question of the file as students will see it, to be selected and corrected. */
export function QuestionPreview({ question, place, onChange }: Props) {
  // The fields exist only while this is true. They keep no text of their own, so closing them
  // undoes no correction.
  const [isOpen, setOpen] = useState(false);
  // Two kinds of null lead to different notes: without a `topicHint` nothing is said about the
  // topic, while a `topicHint` whose `place` is null says that the question goes to the general
  // topic. `no` is compared with null too, so a number 0 would still stand before the stem.
  const { no, stem, explanation, topicHint, existing, isWanted } = question;
  return (
    <>
      <div className="import-stem">
        <Checkbox
          on={isWanted}
          onChange={(isWanted) => onChange({ isWanted })}
          aria-label="প্রশ্নটি সংরক্ষণ হবে"
        />
        <RichLine text={no === null ? stem : `${no}. ${stem}`} size={14.5} weight={600} grow />
      </div>
      <Options question={question} onPick={(correct) => onChange({ correct })} />
      {explanation.trim() && (
        <Box background="gold-wash" radius={8} padding={[8, 10]}>
          <RichBody text={`**ব্যাখ্যা:** ${explanation}`} size={13.5} height={1.65} />
        </Box>
      )}
      {topicHint !== null &&
        (place === null ? (
          <Note icon={<Icon of={FolderX} size={15} color="marked" />} color="marked" lines={1}>
            {topicHint} — অধ্যায় বসেনি, সাধারণ অধ্যায়ে যাবে
          </Note>
        ) : (
          <Note icon={<Icon of={Folder} size={15} color="teal" />} color="teal" lines={1}>
            {topicHint} → {place}
          </Note>
        ))}
      {question.warnings.map((warning) => (
        <Note
          key={warning}
          icon={<Icon of={CircleAlert} size={15} color="marked" />}
          color="marked"
        >
          {warning}
        </Note>
      ))}
      {existing && (
        <Note icon={<Icon of={Info} size={15} color="marked" />} color="marked">
          এই প্রশ্ন ব্যাংকে আছে (#{asText(existing.id)}
          {existing.topic != null && ` • ${asText(existing.topic)}`}) — সংরক্ষণ করলে পুরনোটাই বদলাবে
        </Note>
      )}
      <Row>
        <Button
          kind="text"
          fit
          small
          icon={isOpen ? <ChevronUp size={16} /> : <Pencil size={16} />}
          onPress={() => setOpen(!isOpen)}
        >
          {isOpen ? 'বন্ধ করুন' : 'সম্পাদনা'}
        </Button>
      </Row>
      {isOpen && <QuestionFields question={question} onChange={onChange} />}
    </>
  );
}

/**
 * Marks the right option by its place, counted from 0. With `correct` 9 and three options no radio
 * is checked, and the 9 stays until somebody picks an option.
 */
function Options(props: { question: ParsedQuestion; onPick: (place: number) => void }) {
  const { options, correct } = props.question;
  // Radios of one name exclude each other. With a name shared between questions, checking an
  // option in one would uncheck the option of another.
  const name = useId();
  return (
    <Column>
      {options.map((option, place) => (
        // biome-ignore lint/suspicious/noArrayIndexKey: options stay in their places
        <label key={place} className="import-option">
          <input
            type="radio"
            className="k-mark"
            name={name}
            checked={place === correct}
            onChange={() => props.onPick(place)}
          />
          <Text size={14} weight={700} color={place === correct ? 'teal' : 'muted'} whole>
            {letterOf(place)}.
          </Text>
          <RichLine text={option} size={14} color={place === correct ? 'teal' : 'ink'} grow />
        </label>
      ))}
    </Column>
  );
}

/**
 * The row aligns at its start and the icon has a little padding on top, so that it stands beside
 * the first line when a long text wraps.
 */
function Note(props: { icon: ReactNode; color: Color; lines?: number; children: ReactNode }) {
  return (
    <Row gap={6} align="start">
      <Box padding={[3, 0, 0, 0]}>{props.icon}</Box>
      <Text size={13} color={props.color} lines={props.lines} grow>
        {props.children}
      </Text>
    </Row>
  );
}
