/*
 * Builds the administrator's page for one exam's written part. A single `WrittenSetup` is made for
 * the page; `useSetupRecord` loads the record into it, and the cards share it for their changes.
 * The record then decides which cards appear: by the exam's mode, by whether its scripts are in
 * parts, and by where the choice of checkers comes from.
 */
import { useState } from 'react';
import { showSnack } from '../../kit/layers/messenger';
import { Card, ResponsiveCenter } from '../../kit/look/layout';
import { Text } from '../../kit/look/text';
import { Cards } from '../../kit/page/crash_card';
import { type Load, Loaded } from '../../kit/page/load';
import { Page } from '../../kit/page/page';
import { usePage } from '../../kit/page/page_context';
import { Renewing } from '../../kit/page/renewing';
import type { SavedArgs } from '../../resume/resumable';
import { asFlag, asMap, asText, isMap, type JsonMap } from '../../util/parse';
import { SubmissionsScreen } from '../pages';
import { QuestionCheckersCard } from './checkers/question_checkers_card';
import { ScriptAssignCard } from './checkers/script_assign_card';
import { ModeCard } from './mode/mode_card';
import { PaperFiles } from './paper/paper_files';
import { WrittenPartsCard } from './parts/parts_card';
import { QuestionList } from './questions/question_list';
import { ProgressCard } from './results/progress_card';
import { WrittenRulesCard } from './rules/rules_card';
import { modeIn } from './setup_record';
import { useSetupRecord } from './use_setup_record';
import { WrittenSetup } from './written_setup';

interface Props {
  id: number;
  /** The title until the exam's own has been loaded. */
  title?: string | null;
}

/** All that an administrator does with an exam's written part, from its paper to its merit list. */
export function AdminWrittenExamScreen({ id, title }: Props) {
  const page = usePage();
  // Made once, by the function given to `useState`: `useSetupRecord` has the object among its
  // dependencies, so a new one at each render would start the load and the effects again. It keeps
  // the id of the first render. A message that comes while the page isn't shown is dropped.
  const [setup] = useState(() => new WrittenSetup(id, (text) => page.shown && showSnack(text)));
  const load = useSetupRecord(setup);
  // Once there is a record, the title comes from it alone; until then from the prop, or it stays
  // blank.
  const last = load.value;
  return (
    <Page
      dark
      title={last ? asText(asMap(last.event).title) : (title ?? '')}
      head={<Renewing of={load} />}
      onPull={load.pull}
      fill={!last}
    >
      <Loaded of={load}>
        {(record) => (
          <ResponsiveCenter maxWidth={900} padding={16}>
            <Sections setup={setup} load={load} record={record} />
          </ResponsiveCenter>
        )}
      </Loaded>
    </Page>
  );
}

// A missing title is saved as null, and null is also what `resumeFrom` falls back to, so a page
// opened without one comes back without one.
AdminWrittenExamScreen.resumeAs = ({ id, title = null }: Props) => ({ id, title });
AdminWrittenExamScreen.resumeFrom = (saved: SavedArgs): Props => ({
  id: saved.int('id'),
  title: saved.text('title', null),
});

/** The cards of the page. An exam without a written part has only the one that chooses its mode. */
function Sections(props: { setup: WrittenSetup; load: Load<JsonMap>; record: JsonMap }) {
  const { setup, load, record } = props;
  const page = usePage();
  // `modeIn` gives "MCQ" for a record without a mode, so such an exam gets this one card too.
  // "MIXED" goes on to the full set.
  if (modeIn(record) === 'MCQ') return <ModeCard setup={setup} record={record} />;
  // Three cases follow. Without a `parts` map only the card for assigning whole scripts is shown;
  // with a map that isn't enabled, both that card and the one for parts, where they can be turned
  // on; with an enabled one, just the card for parts.
  const isInParts = isMap(record.parts) && asFlag(record.parts.enabled);
  const openScripts = () => void page.push(<SubmissionsScreen id={setup.examId} />);
  const isByQuestion = asMap(record.script_assign).source === 'question';
  return (
    <Cards gap={14}>
      <ModeCard setup={setup} record={record} />
      <Card>
        <PaperFiles setup={setup} record={record} />
      </Card>
      <Card gap={12}>
        <Text heading={2}>লিখিত প্রশ্ন</Text>
        <QuestionList setup={setup} load={load} none="এখনো কোনো প্রশ্ন লেখা হয়নি।" />
      </Card>
      <WrittenRulesCard setup={setup} record={record} />
      {isMap(record.parts) && (
        <WrittenPartsCard setup={setup} load={load} onScripts={openScripts} />
      )}
      {!isInParts && <ScriptAssignCard setup={setup} record={record} onScripts={openScripts} />}
      {isByQuestion && <QuestionCheckersCard setup={setup} record={record} />}
      <ProgressCard setup={setup} record={record} onScripts={openScripts} />
    </Cards>
  );
}
