/*
 * Lists the exam tracks and the other parts of the client with switches that open or lock them.
 * LocksTab loads one record, splits it into tracks and features, and passes the same change
 * function down to both kinds of row. The switches keep no state here: their position is computed
 * from the record, and a press sends a request through page.attempt. A switch shows "open" while
 * the backend stores "locked", so the value is turned round in both directions.
 */
import { Blocks, Folder, List } from 'lucide-react';
import { SettingsDeskApi } from '../../../api/desks/settings_calls';
import { Switch } from '../../../kit/fields/switch';
import { Icon } from '../../../kit/look/icon';
import { Box, Column } from '../../../kit/look/layout';
import { Text } from '../../../kit/look/text';
import { useLoad } from '../../../kit/page/load';
import { usePage } from '../../../kit/page/page_context';
import { asFlag, asList, asMap, asRecords, asText, type JsonMap } from '../../../util/parse';
import { DeskPage } from '../../shared/desk_page';
import { NoteBox } from '../../shared/note_box';
import { RowCard } from '../../shared/row_card';
import { SectionHead } from '../../shared/section_head';

const ABOUT = `তালাবদ্ধ অংশ অ্যাপে দেখা যায়, কিন্তু ট্যাপ করলে "শীঘ্রই আসছে" বার্তা আসে। গোছানোর কাজ শেষ হলে এখান থেকেই খুলে দিন।
⚠️ "AI টিউটর" এর ব্যতিক্রম — তালাবদ্ধ থাকলে অ্যাপে একেবারেই দেখা যায় না (লুকানো থাকে)।`;

const ABOUT_TRACKS =
  'প্রথম সুইচ = তাক খোলা/তালাবদ্ধ। দ্বিতীয়টি ঠিক করে ডকুমেন্টসের "বিগত প্রশ্ন" ও "জব সলিউশন" বাক্সে এই তাক থাকবে কি না — বন্ধ করলে ওখানে বাক্সটাই আসে না।';

/** Sends one change. The switch that asked for it turns once the backend says that it is so. */
type Change = (send: () => Promise<unknown>) => Promise<unknown>;

/** What is closed to students while it is being prepared: tracks of exams, and parts of the client. */
export function LocksTab() {
  const page = usePage();
  const locks = useLoad(SettingsDeskApi.adminLocks, []);
  // One function for every row, so a change to the handling of requests is made here and not in
  // Track or Feature.
  const change: Change = (send) => page.attempt(send);
  return (
    <DeskPage of={locks}>
      {(record) => {
        const tracks = asRecords(record.tracks);
        // Counted from the same list that is drawn, so the heading agrees with the rows: two
        // locked tracks among five give 2/5.
        const locked = tracks.filter(isLocked).length;
        return (
          <Column gap={12}>
            <NoteBox>{ABOUT}</NoteBox>
            <SectionHead icon={List} title={`পরীক্ষার তাক (${locked}/${tracks.length} তালাবদ্ধ)`} />
            <Text note>{ABOUT_TRACKS}</Text>
            <RowCard>
              {tracks.map((track) => (
                <Track key={track.id} id={track.id} track={track} change={change} />
              ))}
            </RowCard>
            <SectionHead icon={Blocks} title="অ্যাপের অন্য অংশ" />
            <RowCard>
              {asList(record.features)
                .map(asMap)
                .map((feature) => (
                  <Feature key={asText(feature.key)} feature={feature} change={change} />
                ))}
            </RowCard>
          </Column>
        );
      }}
    </DeskPage>
  );
}

/**
 * The one place that reads the lock. The count, the state text and the switch positions go through
 * it, for tracks and features alike, and so can't disagree.
 */
const isLocked = (part: JsonMap) => asFlag(part.is_locked);
const stateOf = (part: JsonMap) => (isLocked(part) ? 'তালাবদ্ধ' : 'খোলা');

/**
 * Two independent switches for one track: the first opens or locks it, the second decides whether
 * it is listed among the documents. Each sends its own request, and neither touches the other's
 * value.
 */
function Track({ id, track, change }: { id: number; track: JsonMap; change: Change }) {
  const name = asText(track.name);
  // Just an explicit false hides the track; a record without the field counts as listed. Reading
  // it with asFlag could turn that default round.
  const isListed = track.is_doc_visible !== false;
  const listed = isListed ? 'ডকুমেন্টসে দেখাবে' : 'ডকুমেন্টসে নেই';
  return (
    <Column padding={[6, 0]}>
      <Switch
        label={<Text weight={600}>{name}</Text>}
        note={`${asText(track.category)} • ${stateOf(track)}`}
        on={!isLocked(track)}
        onChange={(open) => change(() => SettingsDeskApi.adminSetTrackLock(id, !open))}
        data-key={`track-lock-${id}`}
      />
      <Box padding={[0, 0, 0, 16]}>
        <Switch
          leading={<Icon of={Folder} size={16} color="muted" />}
          label={<Text note>{listed}</Text>}
          aria-label={`${name}: ${listed}`}
          on={isListed}
          onChange={(on) => change(() => SettingsDeskApi.adminSetTrackDocVisible(id, on))}
          data-key={`track-doc-${id}`}
        />
      </Box>
    </Column>
  );
}

/**
 * Features are addressed by their text key, tracks by a numeric id. Switching on passes open =
 * true and so sends the lock as false.
 */
function Feature({ feature, change }: { feature: JsonMap; change: Change }) {
  const key = asText(feature.key);
  return (
    <Switch
      label={<Text weight={600}>{asText(feature.label)}</Text>}
      note={stateOf(feature)}
      on={!isLocked(feature)}
      onChange={(open) => change(() => SettingsDeskApi.adminSetFeatureLock(key, !open))}
      data-key={`feature-lock-${key}`}
    />
  );
}
