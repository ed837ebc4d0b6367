/*
 * Loads the history of one script by its id and shows it in a sheet: a heading, then what was
 * done, then the earlier changes of marks. The sheet fetches its own data, so a caller needs only
 * a page and the id. Both lists go through `Entries`, which draws them alike.
 */
import { UserRound } from 'lucide-react';
import { CheckerApi } from '../../api/checker_calls';
import { Icon } from '../../kit/look/icon';
import { Column, Row } from '../../kit/look/layout';
import { Text } from '../../kit/look/text';
import { Loaded, useLoad } from '../../kit/page/load';
import type { PageRoute } from '../../kit/page/navigator';
import { asList, asMap, asText, type JsonMap } from '../../util/parse';
import { markText } from './mark_text';

/** Opens a sheet that tells who did what with a script. Only administrators may read it. */
export const showScriptLog = async (page: PageRoute, scriptId: number): Promise<void> =>
  page.sheet<void>(() => <ScriptLog id={scriptId} />, {
    maxHeight: 0.8,
    label: 'কে কী করেছেন (ইতিহাস)',
  });

function ScriptLog({ id }: { id: number }) {
  const log = useLoad(() => CheckerApi.adminWrittenScriptLog(id), [id]);
  return (
    <Loaded of={log} retry={false}>
      {({ submission, logs, mark_events }) => {
        // The message that nothing was done needs both lists to be empty, while the note above the
        // mark changes depends on the second alone.
        const [done, changed] = [asList(logs), asList(mark_events)];
        return (
          <Column gap={14} padding={[4, 18, 24, 18]}>
            <Text heading={2}>{headingOf(asMap(submission), id)}</Text>
            {done.length + changed.length === 0 && (
              <Text color="muted">এই খাতায় এখনো কেউ কিছু করেননি।</Text>
            )}
            <Entries of={done} />
            {changed.length > 0 && <Text note>আগের নম্বর বদল</Text>}
            <Entries of={changed} />
          </Column>
        );
      }}
    </Loaded>
  );
}

function headingOf({ name, status_label, awarded_marks, total_marks }: JsonMap, id: number) {
  // Only null or undefined leaves the marks out; a script awarded 0 of 20 still reads 0/20.
  const marks =
    awarded_marks == null ? '' : ` · ${markText(awarded_marks)}/${markText(total_marks)}`;
  // The id comes from the caller and not from the submission, so a script without a name still
  // gets a heading: 12 gives `খাতা #12`.
  return `${asText(name) || `খাতা #${id}`} — ${asText(status_label)}${marks}`;
}

/**
 * Actor and time share the note below the text; where one is empty, its separator goes with it.
 */
const Entries = ({ of }: { of: unknown[] }) =>
  of.map(asMap).map(({ actor, text, at_label }, index) => (
    // biome-ignore lint/suspicious/noArrayIndexKey: entries are only read, and have no ids
    <Row key={index} gap={12} align="start">
      <Icon of={UserRound} size={20} color="muted" />
      <Column grow>
        <Text>{asText(text)}</Text>
        <Text note>{[asText(actor), asText(at_label)].filter(Boolean).join(' · ')}</Text>
      </Column>
    </Row>
  ));
