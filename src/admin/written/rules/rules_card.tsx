/*
 * Draws the card of a written exam's rules: a spinner while changes are being sent, the last
 * message, then the groups for time, teachers, results and the answer key. One RuleSaves object
 * serves all the groups, so the spinner and the message cover a change made in whichever of them.
 * What the card shows comes from the record: readRules turns it into typed rules for time and
 * results, while the teachers' group and the answer key read it raw.
 */
import './rules_card.css';
import { ScrollText } from 'lucide-react';
import { useState } from 'react';
import { Spinner } from '../../../kit/look/button';
import { Card } from '../../../kit/look/layout';
import { useValue } from '../../../kit/look/use_value';
import type { JsonMap } from '../../../util/parse';
import { CardHead } from '../../shared/card_head';
import { MessageBox } from '../message_box';
import type { WrittenSetup } from '../written_setup';
import { AnswerKey } from './answer_key';
import { ResultRules } from './result_rules';
import { RuleSaves } from './rule_saves';
import { readRules } from './rules';
import { TeacherRules } from './teacher_rules';
import { TimeRules } from './time_rules';

interface Props {
  setup: WrittenSetup;
  record: JsonMap;
  /** Opens the list of scripts. */
  onScripts?: () => void;
}

/** How a written exam is sat, uploaded, checked and published. Each change is saved at once. */
export function WrittenRulesCard({ setup, record, onScripts }: Props) {
  // Made on the first render and kept, so the groups go on sharing one set of running changes and
  // messages. A different setup passed in later doesn't reach it.
  const [saves] = useState(() => new RuleSaves(setup));
  const running = useValue(saves.running);
  // Its turn is the key of the message's element, so a message with a new turn gets a fresh
  // element even when the text is the same.
  const message = useValue(saves.message);
  const rules = readRules(record);
  return (
    <Card gap={14} data-key="written-rules">
      <CardHead icon={ScrollText} color="primary" title="লিখিত পরীক্ষার নিয়ম">
        {running > 0 && <Spinner size={20} color="primary" />}
      </CardHead>
      {message && (
        <div key={message.turn} className="rules-message" data-error={message.isError || undefined}>
          <MessageBox text={message.text} isError={message.isError} />
        </div>
      )}
      <TimeRules rules={rules} saves={saves} />
      <TeacherRules record={record} saves={saves} onScripts={onScripts} />
      <ResultRules rules={rules} saves={saves} />
      {'answer_key' in record && <AnswerKey record={record} saves={saves} />}
    </Card>
  );
}
