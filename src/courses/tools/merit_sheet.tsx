import type { JsonMap } from '../../util/parse';
import { MeritBoard } from '../../widgets/ranks/merit_board';
import { SheetScaffold } from '../sheets/sheet_scaffold';

/** Who stands where in the exams of a course. */
export const MeritSheet = ({ merit }: { merit: JsonMap }) => (
  <SheetScaffold title="মেধা তালিকা">
    <MeritBoard data={merit} />
  </SheetScaffold>
);
