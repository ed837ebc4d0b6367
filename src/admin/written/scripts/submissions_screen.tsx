/*
 * Lists the scripts of one exam and leads from each to the screen that suits its state. The reply
 * becomes one `ScriptList`, from which the guidance, the rows and the menus are all worked out, so
 * they agree with each other. The menus get it together with the page and the exam's id as `on`.
 */
import { WrittenDeskApi } from '../../../api/desks/written_calls';
import { Empty } from '../../../kit/look/empty';
import { Column } from '../../../kit/look/layout';
import { Text } from '../../../kit/look/text';
import { nextFrame } from '../../../kit/page/frames';
import { useLoad } from '../../../kit/page/load';
import { LongList } from '../../../kit/page/long_list';
import { usePage } from '../../../kit/page/page_context';
import { CheckerEventScreen } from '../../../pages';
import type { RecordMap } from '../../../util/parse';
import { ScriptRowTile } from '../../../widgets/scripts/script_row_tile';
import { scriptsReleased } from '../../../widgets/scripts/wait_for_release';
import { ScriptViewScreen } from '../../pages';
import { DeskPage } from '../../shared/desk_page';
import { guidance, isReturned, readScripts, shownRow } from './script_choices';
import { ScriptMenu } from './script_menu';

async function loadScripts(examId: number) {
  // The backend has to hear first that the person has left the script that they were just in.
  await nextFrame();
  // Awaited before the request and not beside it: if this rejects, the load fails and no list is
  // asked for.
  await scriptsReleased();
  return WrittenDeskApi.adminWrittenSubmissions(examId);
}

/** The list of an exam's scripts: the state and the teacher of each, and the way to give it to another. */
export function SubmissionsScreen({ id: examId }: { id: number }) {
  const page = usePage();
  const scripts = useLoad(() => loadScripts(examId), [examId]);

  // Only "RETURNED" leads to the plain view of the photos. Every other status, "CHECKED" and
  // "PUBLISHED" included, opens the checking screen on this script.
  const open = ({ id, ...row }: RecordMap) =>
    void page.push(
      isReturned(row) ? (
        <ScriptViewScreen id={id} />
      ) : (
        <CheckerEventScreen id={examId} submission={id} />
      ),
    );
  return (
    <DeskPage embedded={false} dark title="খাতার তালিকা" of={scripts} retry maxWidth={900}>
      {(reply) => {
        const list = readScripts(reply);
        if (list.rows.length === 0) return <Nothing />;
        // The tile below shows the copy from `shownRow`, but `open` and the menu get the row
        // itself: the copy may have its `parts` emptied, and the menu's choices are worked out
        // from them.
        const on = { examId, page, list };
        return (
          <Column gap={12}>
            <Text note>{guidance(list)}</Text>
            <LongList>
              {list.rows.map((row) => (
                <ScriptRowTile
                  key={row.id}
                  row={shownRow(list, row)}
                  isAdmin
                  onOpen={() => open(row)}
                  trailing={<ScriptMenu on={on} row={row} />}
                />
              ))}
            </LongList>
          </Column>
        );
      }}
    </DeskPage>
  );
}

const Nothing = () => <Empty>এখনো কেউ খাতা জমা দেয়নি।</Empty>;
