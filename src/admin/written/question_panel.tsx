/*
 * Shows and edits the written part of an exam: its paper, its questions and, once it is in use,
 * its rules. One `PanelSetup` lives as long as the panel and is shared by all the pieces below,
 * which act through it and show the message and state it holds. The loaded record decides what is
 * drawn, by its mode and its number of questions.
 */
import { useLayoutEffect, useState } from 'react';
import { Button } from '../../kit/look/button';
import { Divider, Row } from '../../kit/look/layout';
import { Text } from '../../kit/look/text';
import { useValue } from '../../kit/look/use_value';
import { Cards } from '../../kit/page/crash_card';
import { type Load, Loaded } from '../../kit/page/load';
import { usePage } from '../../kit/page/page_context';
import type { JsonMap } from '../../util/parse';
import { SubmissionsScreen } from '../pages';
import { MessageBox, StepMessage } from './message_box';
import { ModeChip } from './mode_chip';
import { PanelSetup } from './panel_setup';
import { PaperFiles } from './paper/paper_files';
import { QuestionList } from './questions/question_list';
import { WrittenRulesCard } from './rules/rules_card';
import { modeIn, questionsIn } from './setup_record';
import { useSetupRecord } from './use_setup_record';

interface Props {
  /** Another exam needs another panel: give it the exam's id as its key. */
  examId: number;
  /** The exam has questions to tick, too. */
  hasMcq: boolean;
}

/** Gives an exam its written part, wherever the exam is edited. */
export function WrittenQuestionAddPanel({ examId, hasMcq }: Props) {
  // Made once, on the first render. A later change of `examId` would not reach it, which is why
  // another exam needs another key.
  const [setup] = useState(() => new PanelSetup(examId));
  const load = useSetupRecord(setup);
  // Writes the newest value onto the same object, so the setup and the record it has loaded are
  // kept when `hasMcq` changes. A layout effect does this before the browser paints, and so before
  // the user can act on the new screen.
  useLayoutEffect(() => {
    Object.assign(setup, { hasMcq });
  }, [setup, hasMcq]);
  return (
    <Loaded of={load}>{(record) => <Panel setup={setup} load={load} record={record} />}</Loaded>
  );
}

/**
 * Drawn only with a record. In mode "MCQ" it warns if there are questions already, else it
 * explains that the first one switches the written part on. The rules appear only in another mode
 * and with at least one question, as there is nothing to mark before that.
 */
function Panel(props: { setup: PanelSetup; load: Load<JsonMap>; record: JsonMap }) {
  const { setup, load, record } = props;
  const page = usePage();
  // The message is kept in the setup, so that the actions which only get the setup can change what
  // is shown here.
  const message = useValue(setup.message);
  const mode = modeIn(record);
  const questions = questionsIn(record);
  return (
    <Cards gap={12}>
      <Row gap={10} align="start">
        <Text note grow>
          শিক্ষার্থী কাগজে লিখে খাতার ছবি দেবে — এমন প্রশ্ন এখানে যোগ করুন।
        </Text>
        <ModeChip mode={mode} />
      </Row>
      {mode === 'MCQ' &&
        (questions.length > 0 ? (
          <SwitchedOff setup={setup} />
        ) : (
          <Text note>
            প্রথম প্রশ্নটা যোগ হলেই এই পরীক্ষায় লিখিত অংশ চালু হয়ে যাবে — আলাদা করে ধরন বদলাতে হবে না।
          </Text>
        ))}
      {message && <StepMessage of={message} />}
      <PaperFiles setup={setup} record={record} />
      <Divider />
      <Text heading={3}>{`লিখিত প্রশ্ন (${questions.length})`}</Text>
      <QuestionList setup={setup} load={load} none="এখনো কোনো লিখিত প্রশ্ন নেই।" />
      {mode !== 'MCQ' && questions.length > 0 && (
        <WrittenRulesCard
          setup={setup}
          record={record}
          onScripts={() => void page.push(<SubmissionsScreen id={setup.examId} />)}
        />
      )}
    </Cards>
  );
}

/**
 * For questions that exist while the mode still leaves them out. The state of the request is in
 * the setup too; it disables the button, so a second press can't start another request.
 */
function SwitchedOff({ setup }: { setup: PanelSetup }) {
  const isTurningOn = useValue(setup.isTurningOn);
  return (
    <MessageBox
      isError
      text="এই পরীক্ষায় লিখিত প্রশ্ন আছে, কিন্তু লিখিত অংশ বন্ধ — শিক্ষার্থীরা এটা দেখতে পাচ্ছে না।"
    >
      <Button busy={false} disabled={isTurningOn} onPress={setup.turnOn}>
        {isTurningOn ? 'হচ্ছে…' : 'লিখিত অংশ চালু করুন'}
      </Button>
    </MessageBox>
  );
}
