/*
 * Shows one dialog for making a folder and for changing one; whether `folder` is given decides
 * which. `useRecordForm` holds the draft and checks it, and `send` then turns it into the request
 * body. An existing folder is updated by its id, while a new one goes through a `SureRequest`,
 * which looks for the new row among the course's folders by name and description.
 */
import { CoursesDeskApi } from '../../../../api/desks/courses_calls';
import { Chips } from '../../../../kit/fields/chips';
import { TextField } from '../../../../kit/fields/text_field';
import { recordIn, useRecordForm } from '../../../../kit/fields/use_record_form';
import { useSureRequest } from '../../../../kit/fields/use_sure_request';
import { showSnack } from '../../../../kit/layers/messenger';
import { Column } from '../../../../kit/look/layout';
import { Text } from '../../../../kit/look/text';
import { Refusal } from '../../../../util/failure';
import { asText, type JsonMap, type RecordMap } from '../../../../util/parse';
import { newRow, SureRequest } from '../../../../util/sure_request';
import { FormDialog } from '../../../shared/dialogs/form_dialog';
import { PLAN_PARTS, type PlanPart, planPartOf } from '../../record/course_record';
import { foldersOf } from './use_course_files';

/**
 * `null` stands for everyone and comes first. The cast widens its type, so that the list can hold
 * it beside the plan parts.
 */
const AUDIENCES = [
  { value: null as PlanPart | null, label: 'সবাই', 'data-key': 'folder-part-all' },
  ...PLAN_PARTS.map(({ value, label }) => ({
    value,
    label: `শুধু ${label}`,
    'data-key': `folder-part-${value}`,
  })),
];

/** Makes a folder once, also where the answer is lost. */
const folderCreation = (courseId: number) =>
  new SureRequest(
    (folder: JsonMap) => CoursesDeskApi.adminCourseMaterialFolderAdd(courseId, folder),
    newRow(() => foldersOf(courseId), ['name', 'description']),
  );

interface Props {
  courseId: number;
  /** The folder to be changed; none for a new one. */
  folder?: RecordMap;
  /** The course is a package whose parts are sold apart. */
  hasParts: boolean;
}

/** Makes a folder for a course's files, or changes one. */
export function FolderForm({ courseId, folder, hasParts }: Props) {
  const form = useRecordForm({
    known: folder,
    read: folder && recordIn(folder.id, () => foldersOf(courseId)),
    // A new folder has no record, so the default `{}` makes the draft start from the same reading
    // of fields as for an existing one.
    draftOf: (now: JsonMap = {}) => ({
      name: asText(now.name),
      description: asText(now.description),
      part: planPartOf(now),
    }),
    check: ({ name }) => {
      // A name of blanks alone is refused too, since `send` trims it and would send an empty one.
      // The second argument names the field at fault.
      if (!name.trim()) throw new Refusal('ফোল্ডারের একটি নাম দিন', 'name');
    },
  });
  const { draft, set } = form;
  // Shared by the two ways a creation can end: `save` calls it after a normal answer, and
  // `useSureRequest` gets it as its callback.
  const made = () => showSnack('ফোল্ডার বানানো হলো');
  // The key carries the course's id, so an unsettled creation in one course isn't mixed up with
  // one in another.
  const creation = useSureRequest(
    `folder for course ${courseId}`,
    () => folderCreation(courseId),
    made,
  );

  const save = () => form.save(send);
  const send = async (draft: typeof form.draft) => {
    // An empty description is sent as `null`, not left out, so that clearing the field also clears
    // it in an existing folder. `plan_part` is sent only where the form shows the choice;
    // otherwise spreading `false` adds no key.
    const body = {
      name: draft.name.trim(),
      description: draft.description.trim() || null,
      ...(hasParts && { plan_part: draft.part }),
    };
    if (folder) {
      await CoursesDeskApi.adminCourseMaterialFolderUpdate(courseId, folder.id, body);
      showSnack(hasParts ? 'ফোল্ডার সংরক্ষণ হলো' : 'নাম বদলানো হলো');
    } else {
      // Awaited before the message, so a refused or failed creation doesn't announce a folder.
      await creation.send(body);
      made();
    }
  };

  const title = hasParts ? 'ফোল্ডার সম্পাদনা' : 'ফোল্ডারের নাম বদলান';
  return (
    <FormDialog
      title={folder ? title : 'নতুন ফোল্ডার'}
      save={folder ? 'সংরক্ষণ' : 'বানান'}
      of={form}
      onSave={save}
    >
      <TextField
        small
        autoFocus
        label="ফোল্ডারের নাম (যেমন: সেট প্রশ্ন)"
        value={draft.name}
        onChange={set('name')}
        data-key="name"
      />
      <TextField
        small
        label="বিবরণ (ঐচ্ছিক)"
        value={draft.description}
        onChange={set('description')}
      />
      {hasParts && (
        <Column gap={8}>
          <Text weight={700}>কারা দেখবেন</Text>
          <Chips label="কারা দেখবেন" choices={AUDIENCES} value={draft.part} onChange={set('part')} />
          <Text note>কম্বাইন্ড কেনা শিক্ষার্থী সব ফোল্ডারই দেখেন।</Text>
        </Column>
      )}
    </FormDialog>
  );
}
