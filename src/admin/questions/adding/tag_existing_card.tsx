/*
 * Adds already stored questions to one or more job exams with a single request. The form keeps the
 * chosen tracks, the scope and the picked subject in its own state, while the subjects come from a
 * load that starts with the card. Pressing the button runs `tag` through `page.attempt`; it checks
 * the tracks first, then sends the request and reports the outcome.
 */
import { Tag } from 'lucide-react';
import { useState } from 'react';
import { QuestionsDeskApi } from '../../../api/desks/questions_calls';
import { PracticeApi } from '../../../api/practice_calls';
import { Select } from '../../../kit/fields/select';
import { showSnack } from '../../../kit/layers/messenger';
import { Button } from '../../../kit/look/button';
import { Box, Column, Row } from '../../../kit/look/layout';
import { Text } from '../../../kit/look/text';
import { useLoad } from '../../../kit/page/load';
import { usePage } from '../../../kit/page/page_context';
import { Refusal } from '../../../util/failure';
import { asRecords, asText } from '../../../util/parse';
import { TrackChips } from './track_chips';

/**
 * These values go to the server as `scope`, and 'subject' is also compared with in `tag` and in
 * the markup, so it has to be the same in all of these places.
 */
const SCOPES = [
  { value: 'subject', label: 'নির্দিষ্ট বিষয়ের' },
  { value: 'all', label: 'সব প্রশ্ন' },
];

/** Says for which job exams questions are that the bank has already: a subject's, or all. */
export function TagExistingCard() {
  const page = usePage();
  const { state } = useLoad(async () => asRecords(await PracticeApi.subjects()), []);
  const [trackIds, setTrackIds] = useState<number[]>([]);
  const [scope, setScope] = useState('subject');
  const [picked, setPicked] = useState<number | null>(null);
  const subjects = state.is === 'loaded' ? state.value : [];
  // Until someone picks a subject, the first loaded one counts as chosen, so the field and the
  // request agree without an effect that copies it into state. It is null while no subjects are
  // there.
  const subjectId = picked ?? subjects[0]?.id ?? null;

  const tag = async () => {
    if (trackIds.length === 0) throw new Refusal('অন্তত একটি পরীক্ষা বাছুন');
    // `subject_id` goes along only for the scope 'subject'. With subject 4 picked and the scope
    // then set to 'all', the pick stays in state but is left out of the request.
    const { message } = await QuestionsDeskApi.adminTagQuestions({
      track_ids: trackIds,
      scope,
      ...(scope === 'subject' && subjectId !== null && { subject_id: subjectId }),
    });
    if (page.shown) showSnack(asText(message) || 'ট্যাগ হয়েছে');
  };

  return (
    <Column gap={14}>
      <Column gap={4}>
        <Text heading={2}>বিদ্যমান প্রশ্ন পরীক্ষায় ট্যাগ করুন</Text>
        <Text size={13}>আগে থেকে থাকা প্রশ্নগুলো (সব বা নির্দিষ্ট বিষয়ের) কোন পরীক্ষায় যুক্ত হবে বাছুন।</Text>
      </Column>
      <Row gap={10}>
        <Box grow>
          <Select label="কোন প্রশ্ন" choices={SCOPES} value={scope} onChange={setScope} />
        </Box>
        {scope === 'subject' && (
          <Box grow>
            <Select
              label="বিষয়"
              choices={subjects.map(({ id, name }) => ({ value: id, label: asText(name) }))}
              value={subjectId}
              onChange={setPicked}
            />
          </Box>
        )}
      </Row>
      <TrackChips selected={trackIds} onChanged={setTrackIds} />
      <Button icon={<Tag size={20} />} onPress={() => page.attempt(tag)}>
        ট্যাগ করুন
      </Button>
    </Column>
  );
}
