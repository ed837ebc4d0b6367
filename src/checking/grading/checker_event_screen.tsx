import { Page } from '../../kit/page/page';
import { usePage } from '../../kit/page/page_context';
import { CheckerEventScreen as EventPage } from '../../pages';
import type { SavedArgs } from '../../trail/resumable';
import { ScriptListSection } from '../list/script_list_section';

interface Props {
  id: number;
  title?: string | null;
  /** Only this script. */
  submission?: number | null;
}

/** The scripts of one exam. Marking them comes with the views of this folder. */
export function CheckerEventScreen({ id, title }: Props) {
  const page = usePage();
  const open = (submission: number) =>
    page.push(<EventPage id={id} title={title} submission={submission} />);
  return (
    <Page title={title ?? 'খাতা দেখা'}>
      <ScriptListSection examId={id} onOpen={open} />
    </Page>
  );
}

CheckerEventScreen.resumeAs = ({ id, title = null, submission = null }: Props) => ({
  id,
  title,
  sub: submission,
});
CheckerEventScreen.resumeFrom = (saved: SavedArgs): Props => ({
  id: saved.int('id'),
  title: saved.text('title', null),
  submission: saved.int('sub', null),
});
