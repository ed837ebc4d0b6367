/*
 * Shows a dialog in which a stored course is edited and sent back. courseDraft turns the record
 * into a draft held by the form, the fields change it through set, and on saving courseBody turns
 * it into the request's body. Number fields stay as typed text until then. The package and group
 * fields share this one draft, so their changes are saved together with the others.
 */
import { CoursesDeskApi } from '../../../api/desks/courses_calls';
import { NumberField } from '../../../kit/fields/number_field';
import { Select } from '../../../kit/fields/select';
import { Switch } from '../../../kit/fields/switch';
import { TextField } from '../../../kit/fields/text_field';
import { type Among, recordAmong, useRecordForm } from '../../../kit/fields/use_record_form';
import { Box, Row } from '../../../kit/look/layout';
import type { PageRoute } from '../../../kit/page/navigator';
import { useUnsaved } from '../../../kit/page/unsaved';
import { Refusal } from '../../../util/failure';
import { asMap, asText, type RecordMap } from '../../../util/parse';
import { FormDialog } from '../../shared/dialogs/form_dialog';
import { trackChoices } from '../record/track_choices';
import { courseBody, courseDraft } from './course_draft';
import { GroupFields } from './group_fields';
import { PackageFields } from './package_fields';

/**
 * The course's id is used for reading and for saving, while its fields give the form its first
 * record.
 */
interface Props {
  course: RecordMap;
  /** Empty where the list of tracks could not be had. */
  tracks: readonly RecordMap[];
}

/** Changes all that a course is sold by. */
export const editCourse = (
  page: PageRoute,
  course: RecordMap,
  tracks: readonly RecordMap[] = [],
): Promise<unknown> => page.dialog(() => <CourseEditDialog course={course} tracks={tracks} />);

/** `editCourse` shows it. */
export function CourseEditDialog({ course, tracks }: Props) {
  // The form starts from the course that the caller already had. That record carries no list of
  // all courses, so PackageFields gets undefined for courses as long as it is the current one.
  const form = useRecordForm({
    known: { record: course, all: undefined },
    read: recordAmong(course.id, CoursesDeskApi.adminCourses),
    // Without a record the draft is that of an empty course. The tracks decide whether a stored
    // track is kept: 9 becomes null beside a list of 3 and 5, but stays beside an empty list.
    draftOf: (now?: Among) => courseDraft(now?.record ?? {}, tracks),
    // Trimmed as in courseBody, so a name of nothing but spaces is refused here instead of being
    // sent as empty text. The other fields need no check at this point, as courseBody brings them
    // into shape; a blank ribbon, for one, becomes null.
    check: ({ title }) => {
      if (!title.trim()) throw new Refusal('কোর্সের নাম দিন', 'title');
    },
  });
  const { draft, set, record } = form;
  useUnsaved(form.isChanged, {
    title: 'সংরক্ষণ না করেই বন্ধ করবেন?',
    text: 'কোর্সের যা বদলেছেন তা হারিয়ে যাবে।',
    yes: 'বন্ধ করুন',
    no: 'সম্পাদনায় ফিরুন',
  });

  // The draft handed to this callback shadows the one drawn above, and it is the one sent. The
  // body holds all the editor's fields, including those that were not touched.
  const save = () =>
    form.save((draft) => CoursesDeskApi.adminCourseUpdate(course.id, courseBody(draft)));

  // The name of the course's own track is passed as unlisted, beside choices that are made from
  // tracks and so may lack it.
  return (
    <FormDialog title="কোর্স সম্পাদনা" save="সংরক্ষণ" width={420} of={form} onSave={save}>
      <TextField
        small
        label="কোর্সের নাম"
        value={draft.title}
        onChange={set('title')}
        data-key="title"
      />
      <TextField
        small
        label="বিবরণ (ঐচ্ছিক)"
        lines={[2, 8]}
        value={draft.description}
        onChange={set('description')}
      />
      <Select
        small
        label="ট্র্যাক (ঐচ্ছিক)"
        choices={trackChoices(tracks)}
        unlisted={asText(asMap(course.track).name)}
        value={draft.trackId}
        onChange={set('trackId')}
      />
      <Row gap={10} align="start">
        <Box grow>
          <NumberField
            small
            label="দাম (৳)"
            helper="০ = ফ্রি"
            value={draft.price}
            onChange={set('price')}
          />
        </Box>
        <Box grow>
          <NumberField
            small
            label="আগের দাম (৳)"
            helper="কাটা দাম — খালি রাখলে দেখাবে না"
            value={draft.comparePrice}
            onChange={set('comparePrice')}
          />
        </Box>
      </Row>
      <Row gap={10} align="start">
        <Box grow={2}>
          <TextField
            small
            label="কার্ডের রিবন"
            hint="যেমন: সেরা অফার"
            limit={40}
            counter={false}
            value={draft.badge}
            onChange={set('badge')}
          />
        </Box>
        <Box grow>
          <NumberField
            small
            signed
            label="ক্রম"
            value={draft.sortOrder}
            onChange={set('sortOrder')}
          />
        </Box>
      </Row>
      <Switch label="সক্রিয় (শিক্ষার্থীরা দেখবেন)" on={draft.isActive} onChange={set('isActive')} />
      <PackageFields draft={draft} set={set} courseId={course.id} courses={record?.all} />
      <GroupFields draft={draft} set={set} />
    </FormDialog>
  );
}
