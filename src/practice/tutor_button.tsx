import { CircleQuestionMark } from 'lucide-react';
import { Button } from '../kit/look/button';
import { usePage } from '../kit/page/page_context';
import { TutorScreen } from '../pages';
import { useTutorVisible } from '../widgets/hidden_features';

/** Asks the tutor why the answer is right, in words that the student may still change. */
export function TutorButton({ id }: { id: number }) {
  const page = usePage();
  const ask = () =>
    void page.push(<TutorScreen questionId={id} prefill="এই প্রশ্নটির সঠিক উত্তর কেন — বুঝিয়ে দিন।" />);
  if (!useTutorVisible()) return null;
  return (
    <Button kind="text" icon={<CircleQuestionMark size={18} />} onPress={ask}>
      AI টিউটর
    </Button>
  );
}
