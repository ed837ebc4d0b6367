/*
 * Loads the invitation to one exam and shows its heading, its facts and the way in. The exam and
 * whether somebody is signed in are loaded as one value, so the parts below are drawn from the
 * same moment. A reload, asked for by the start hook or when the visitor returns from the way in,
 * renews both. Solutions and guest results open as pages of their own, and are offered only once
 * the exam is no draft.
 */
import { BookOpen, Search } from 'lucide-react';
import { Api } from '../api/api';
import { ExamApi } from '../api/exam_calls';
import { Button } from '../kit/look/button';
import { Column, ResponsiveCenter } from '../kit/look/layout';
import { Text } from '../kit/look/text';
import { Loaded, useLoad } from '../kit/page/load';
import { Page } from '../kit/page/page';
import { usePage } from '../kit/page/page_context';
import { GuestResultScreen, SolutionsScreen } from '../pages';
import type { SavedArgs } from '../resume/resumable';
import { asFlag, asText, type JsonMap } from '../util/parse';
import { useExamStart } from '../widgets/exams/use_exam_start';
import { ExamFacts } from './exam_facts';
import { WayIn } from './way_in';

interface Props {
  examEventId: number;
}

/** Where the link to a shared exam leads: what it is, and the way in for whoever opened it. */
export function ExamInviteScreen({ examEventId }: Props) {
  const invitation = useLoad(
    async () => {
      const exam = await ExamApi.shareInvite(examEventId);
      // Read after the answer has come, not when the screen opens: whoever signs in and returns
      // gets the matching way in through the reload.
      return { exam, signedIn: Api.I.token !== null };
    },
    [examEventId],
    { again: 'never' },
  );
  // Called outside `Loaded`, since a hook has to run on each render; until the first answer it
  // gets undefined for the exam.
  useExamStart(invitation.value?.exam, invitation.reload);
  return (
    <Page title="পরীক্ষার আমন্ত্রণ" fill>
      <Loaded of={invitation} retry={false}>
        {({ exam, signedIn }) => (
          <ResponsiveCenter maxWidth={620} padding={16}>
            <Column gap={14}>
              <Heading exam={exam} />
              <ExamFacts exam={exam} />
              <WayIn
                examEventId={examEventId}
                exam={exam}
                signedIn={signedIn}
                onReturn={() => void invitation.reload()}
              />
              {exam.state !== 'DRAFT' && <Afterwards examEventId={examEventId} exam={exam} />}
            </Column>
          </ResponsiveCenter>
        )}
      </Loaded>
    </Page>
  );
}

// The id is all that is saved, and the exam is loaded anew from it. Both functions must use the
// same key: exam 42 is saved as { id: 42 } and read back with int('id').
ExamInviteScreen.resumeAs = ({ examEventId }: Props) => ({ id: examEventId });
ExamInviteScreen.resumeFrom = (saved: SavedArgs): Props => ({ examEventId: saved.int('id') });

const Heading = ({ exam }: { exam: JsonMap }) => (
  <Column gap={2}>
    {asText(exam.track) && (
      <Text size={13} weight={600} color="primary">
        {asText(exam.track)}
      </Text>
    )}
    <Text heading={1} level={2}>
      {asText(exam.title)}
    </Text>
  </Column>
);

/** What there is to see of the exam without sitting it, or after that. */
function Afterwards({ examEventId, exam }: Props & { exam: JsonMap }) {
  const page = usePage();
  const openSolutions = () => {
    const title = `${asText(exam.title)} — সমাধান`;
    void page.push(<SolutionsScreen examEventId={examEventId} title={title} />);
  };
  // The two flags are independent: an exam may offer both buttons, one or none.
  return (
    <Column gap={6} align="center">
      {asFlag(exam.solutions_public) && (
        <Button kind="outlined" icon={<BookOpen size={18} />} onPress={openSolutions}>
          ব্যাখ্যাসহ সমাধান দেখুন
        </Button>
      )}
      {asFlag(exam.allows_guest) && (
        <Button
          kind="text"
          icon={<Search size={18} />}
          onPress={() => void page.push(<GuestResultScreen examEventId={examEventId} />)}
        >
          আগে দিয়েছি — মোবাইল দিয়ে ফল দেখুন
        </Button>
      )}
    </Column>
  );
}
