/*
 * Edits where an exam is listed and who may open it. Values come from the unsaved settings and
 * changes go back as parts, while the choices and the kind of exam come from the loaded record.
 */
import { Select } from '../../../kit/fields/select';
import { Switch } from '../../../kit/fields/switch';
import { asText } from '../../../util/parse';
import { SyllabusPartPicker } from '../fields/syllabus_part_picker';
import { TrackSelect } from '../fields/track_select';
import { isWrittenOnly } from './exam_content';
import type { SettingsProps } from './settings_form';

/** Where the exam is found, and by whom. */
export function PlaceFields({ loaded, settings, onChange }: SettingsProps) {
  const { courseId } = settings;
  // An empty choice means different things in the first two fields. A null track is left out of
  // the request, so the stored one stays; a null course is sent and takes the exam out of its
  // course.
  return (
    <>
      <TrackSelect
        label="কোন তাকে (ট্র্যাক) থাকবে"
        helper="খালি রাখলে আগেরটাই থাকে"
        tracks={loaded.tracks}
        value={settings.trackId}
        onChange={(trackId) => onChange({ trackId })}
      />
      <Select
        label="কোন কোর্সে থাকবে"
        choices={[
          { value: null, label: 'কোনো কোর্সে নয়' },
          ...loaded.courses.map(({ id, title }) => ({ value: id, label: asText(title) })),
        ]}
        value={courseId}
        onChange={(chosen) => {
          // Syllabus parts are picked under a course, so a new course empties them. Choosing the
          // same one again must not: with course 7 chosen, picking 7 keeps the parts and picking 8
          // clears them.
          if (chosen !== courseId) onChange({ courseId: chosen, syllabusPartIds: [] });
        }}
      />
      <SyllabusPartPicker
        courseId={courseId}
        exam={loaded.exam}
        picked={settings.syllabusPartIds}
        onChange={(syllabusPartIds) => onChange({ syllabusPartIds })}
      />
      <Switch
        label="পরীক্ষার তাকে দেখান"
        note="বন্ধ থাকলে শুধু শেয়ার লিংক দিয়ে ঢোকা যাবে"
        on={settings.isOnShelf}
        onChange={(isOnShelf) => onChange({ isOnShelf })}
      />
      <Switch
        label="প্রিমিয়াম পরীক্ষা"
        note="শুধু প্রিমিয়াম সদস্যরা দিতে পারবে"
        on={settings.isPremium}
        onChange={(isPremium) => onChange({ isPremium })}
      />
      {!isWrittenOnly(loaded.content) && (
        <Switch
          label="সমাধান উন্মুক্ত"
          note="পরীক্ষা না দিয়েও সবাই উত্তর ও ব্যাখ্যা পড়তে পারবে (ব্যাখ্যাসহ সমাধান সেটের জন্য)"
          on={settings.solutionsPublic}
          onChange={(solutionsPublic) => onChange({ solutionsPublic })}
        />
      )}
    </>
  );
}
