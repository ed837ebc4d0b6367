/*
 * Holds the form in which a syllabus part is written or changed. The record becomes a draft
 * through partDraft, the fields edit that draft, and partBody turns it into the body that is sent.
 * Whether a part was passed in decides between update and creation, and it also decides the title
 * and whether a fresh copy is read. The sheet closes itself only after the save has resolved.
 */
import { CoursesDeskApi } from '../../../../api/desks/courses_calls';
import { Form } from '../../../../kit/fields/form';
import { NumberField } from '../../../../kit/fields/number_field';
import { Segmented } from '../../../../kit/fields/segmented';
import { Switch } from '../../../../kit/fields/switch';
import { TextField } from '../../../../kit/fields/text_field';
import { recordIn, useRecordForm } from '../../../../kit/fields/use_record_form';
import { useSureRequest } from '../../../../kit/fields/use_sure_request';
import { SheetHead } from '../../../../kit/layers/sheet_head';
import { Box, Row } from '../../../../kit/look/layout';
import { Text } from '../../../../kit/look/text';
import { useUnsaved } from '../../../../kit/page/unsaved';
import type { JsonMap, RecordMap } from '../../../../util/parse';
import { CLOSE_UNSAVED } from '../../../shared/dialogs/close_unsaved';
import { RecordFailure } from '../../../shared/record_failure';
import { SaveButton } from '../../../shared/save_button';
import { PastedDocument } from '../pasted_document';
import { partBody, partCreation, partDraft } from './part_draft';

/**
 * The values are the booleans that draft.isPasted holds. They choose whether the paste box for
 * html or the plain field for details is drawn; nothing in this sheet empties the one that is not
 * drawn.
 */
const WAYS = [
  { value: false, label: 'সাধারণ লেখা' },
  { value: true, label: 'ডক থেকে পেস্ট' },
];

interface Props {
  courseId: number;
  /** The part to be changed; none for a new one. */
  part?: RecordMap;
  /** Used as the order of a part that has none: its place in the list. */
  place: number;
  /**
   * The type admits nothing but true, so calling this means that the part was saved. Leaving
   * without saving does not go through it.
   */
  close: (isSaved: true) => void;
}

export const partTitle = (part: RecordMap | undefined): string => (part ? 'অংশ সম্পাদনা' : 'নতুন অংশ');

/** Adds a part to a course's syllabus, or changes one. Answers true once it is saved. */
export function PartSheet({ courseId, part, place, close }: Props) {
  // For a new part both known and read are undefined, so there is no record to start from or to
  // compare with. For an existing one, read looks the part up by its id in the course's whole
  // list.
  const form = useRecordForm({
    known: part,
    read: part && recordIn(part.id, () => CoursesDeskApi.adminSyllabusParts(courseId)),
    // The default empty map lets a new part, which has no record, go through the same partDraft as
    // an existing one. The place goes along to serve as its order.
    draftOf: (now: JsonMap = {}) => partDraft(now, place),
    // Checking builds the very body that save sends, with the same place. A rule kept in partBody
    // therefore holds for both, and the two calls should stay alike.
    check: (draft) => partBody(draft, place),
    together: [['isPasted', 'details', 'html']],
  });
  const { draft, set } = form;
  // The hook runs for an existing part too, as React needs the same hooks in each render; its send
  // is then simply not called. The course id in the name keeps the creations of two courses apart.
  const creation = useSureRequest(
    `syllabus part for course ${courseId}`,
    () => partCreation(courseId),
    () => {},
  );
  useUnsaved(form.isChanged, CLOSE_UNSAVED);

  const save = async () => {
    // The draft handed to this callback hides the outer one of the same name. The body must be
    // built from it, since it is the one that the form is saving.
    await form.save(async (draft) => {
      const body = partBody(draft, place);
      await (part ? CoursesDeskApi.adminSyllabusPartUpdate(part.id, body) : creation.send(body));
    });
    // Reached only when form.save resolves. If it rejects, the sheet stays open with what was
    // typed.
    close(true);
  };

  return (
    <>
      <SheetHead title={partTitle(part)} />
      <Box padding={[0, 16, 16, 16]}>
        <Form onSubmit={save}>
          <RecordFailure of={form} />
          <Text note>নামটাই শিক্ষার্থী রুটিন ও পরীক্ষার কার্ডে দেখবে — ছোট ও স্পষ্ট রাখুন।</Text>
          <TextField
            label="অংশের নাম (যেমন: অংশ ১ — বাংলা ব্যাকরণ)"
            value={draft.title}
            onChange={set('title')}
            data-key="title"
          />
          <Segmented
            label="বিস্তারিত"
            segments={WAYS}
            value={draft.isPasted}
            onChange={set('isPasted')}
          />
          {draft.isPasted ? (
            <PastedDocument
              html={draft.html}
              onChange={set('html')}
              clear="খালি করুন"
              preview="প্রিভিউ"
            />
          ) : (
            <TextField
              label="বিস্তারিত (ঐচ্ছিক) — কোন কোন টপিক"
              lines={[3, 8]}
              value={draft.details}
              onChange={set('details')}
            />
          )}
          <Row gap={16}>
            <Box grow>
              <NumberField signed label="ক্রম" value={draft.order} onChange={set('order')} />
            </Box>
            <Box grow>
              <Switch
                label={draft.isVisible ? 'দেখাবে' : 'লুকানো'}
                on={draft.isVisible}
                onChange={set('isVisible')}
              />
            </Box>
          </Row>
          <SaveButton />
        </Form>
      </Box>
    </>
  );
}
