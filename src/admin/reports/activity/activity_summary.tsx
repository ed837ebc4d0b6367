/*
 * Shows three request counts and, if there are any, a note on addresses shared by several
 * accounts, all taken from one summary record without loading anything itself.
 */
import { Figure, Figures } from '../../../kit/look/figure';
import { Column } from '../../../kit/look/layout';
import { asList, asMap, asText, type JsonMap } from '../../../util/parse';
import { sentFigure } from '../../shared/figures';
import { NoteBox } from '../../shared/note_box';

/** How much was asked of the backend, and addresses that several people share. */
export function ActivitySummary({ summary }: { summary: JsonMap }) {
  // One note holds them all: entries A with 3 users and B with 2 are joined to 'A → 3 জন · B → 2
  // জন'. An empty list draws no box.
  const shared = asList(summary.shared_ips).map(asMap);
  return (
    <Column gap={10} padding={[0, 0, 12, 0]}>
      <Figures>
        <Figure label="মোট" value={sentFigure(summary.total)} />
        <Figure label="২৪ ঘণ্টায়" value={sentFigure(summary.last_24h)} />
        <Figure label="ব্যর্থ (৪xx/৫xx)" value={sentFigure(summary.errors_24h)} />
      </Figures>
      {shared.length > 0 && (
        <NoteBox>
          {`একই IP থেকে একাধিক আইডি (৭ দিনে): ${shared
            .map(({ ip, users }) => `${asText(ip)} → ${asText(users)} জন`)
            .join(' · ')}`}
        </NoteBox>
      )}
    </Column>
  );
}
