/*
 * Picks one thing to show for an exam from its state, the visitor's sign-in and the exam's flags.
 * The checks run from top to bottom and the first match wins, so state is settled before sign-in,
 * and the flags only matter to visitors who aren't signed in. Signed-in students get buttons that
 * open the exam or their result; the others get a guest form or a request to log in.
 */
import { NotebookPen, Play } from 'lucide-react';
import { useEffect } from 'react';
import { Button } from '../kit/look/button';
import { Column } from '../kit/look/layout';
import { rootNavigator } from '../kit/page/navigator';
import { usePage } from '../kit/page/page_context';
import { ExamResultScreen, ExamScreen, LoginScreen } from '../pages';
import { asFlag, type JsonMap } from '../util/parse';
import { GuestStartForm } from './guest_start_form';
import { LoginRequiredCard } from './login_required_card';
import { Notice } from './notice';

interface Props {
  examEventId: number;
  exam: JsonMap;
  signedIn: boolean;
  /** A student is back from the exam: much may have changed meanwhile. */
  onReturn: () => void;
}

/** How this visitor gets into the exam now, or why not. */
export function WayIn(props: Props) {
  const { examEventId, exam } = props;
  const page = usePage();
  const signIn = () => void page.replace(<LoginScreen />);

  if (exam.state === 'DRAFT') {
    return (
      <Notice icon={<NotebookPen size={20} />} headline="এই পরীক্ষা এখনো প্রকাশ হয়নি (খসড়া)">
        অ্যাডমিন প্রকাশ করলেই এই লিংক থেকে পরীক্ষা দেওয়া যাবে।
      </Notice>
    );
  }
  if (exam.state === 'UPCOMING') return <Button disabled>শীঘ্রই শুরু হবে</Button>;
  // A missing or unknown state ends here too, so everything below deals only with `OPEN` and
  // `ARCHIVED`.
  if (exam.state !== 'OPEN' && exam.state !== 'ARCHIVED') return <Button disabled>সময় শেষ</Button>;
  if (props.signedIn) return <StudentStart {...props} />;
  if (asFlag(exam.requires_login)) return <LoginRequiredCard onSignIn={signIn} />;
  // Has to come before the guest check: an exam with both `written_only` and `guest_can_take` set
  // still asks for a login.
  if (asFlag(exam.written_only)) {
    return (
      <LoginRequiredCard onSignIn={signIn}>
        এটি লিখিত পরীক্ষা — প্রশ্নপত্র দেখে খাতার ছবি জমা দিতে লগইন করুন।
      </LoginRequiredCard>
    );
  }
  if (asFlag(exam.guest_can_take)) {
    return <GuestStartForm examEventId={examEventId} onSignIn={signIn} />;
  }
  return (
    <LoginRequiredCard onSignIn={signIn}>
      এই পরীক্ষাটি গেস্ট মোডে দেওয়া যাবে না — লগইন করুন।
    </LoginRequiredCard>
  );
}

function StudentStart({ examEventId, exam, onReturn }: Props) {
  const page = usePage();
  useEffect(() => {
    // Nothing waits for this preload, and its failure is swallowed so that it doesn't become an
    // unhandled rejection.
    ExamScreen.preload().catch(() => {});
  }, []);
  const open = async () => {
    await rootNavigator.push(<ExamScreen examEventId={examEventId} />);
    // Runs once the pushed screen's promise resolves; if this page is no longer shown by then,
    // `onReturn` is skipped.
    if (page.shown) onReturn();
  };
  return (
    <Column gap={6} align="center">
      <Button kind="brand" icon={<Play size={18} />} onPress={open}>
        {exam.state === 'ARCHIVED' ? 'অনুশীলন হিসেবে দিন' : 'পরীক্ষা দিন'}
      </Button>
      <Button
        kind="text"
        onPress={() => void page.push(<ExamResultScreen examEventId={examEventId} />)}
      >
        আগে দিয়েছি — আমার ফলাফল দেখুন
      </Button>
    </Column>
  );
}
