import { QueuePage } from './queue/queue_page';

interface Props {
  embedded?: boolean;
}

/** Where a teacher starts: who they are, and the scripts that wait for them. */
export const CheckerScreen = ({ embedded }: Props) => (
  <QueuePage title="শিক্ষক প্যানেল · লিখিত খাতা" embedded={embedded} />
);

CheckerScreen.resumeAs = ({ embedded }: Props) => (embedded ? null : {});
CheckerScreen.resumeFrom = (): Props => ({});
