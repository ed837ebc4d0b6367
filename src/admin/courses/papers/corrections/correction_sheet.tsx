/*
 * Holds the form with which a correction is written or changed. The fields edit a draft made by
 * correctionDraft; on saving, correctionBody turns it into the request, which updates the given
 * correction or goes through the creation request for a new one. The sheet closes only after the
 * save has succeeded; otherwise it stays open with the draft in place.
 */
import { useState } from 'react';
import { CoursesDeskApi } from '../../../../api/desks/courses_calls';
import { Form } from '../../../../kit/fields/form';
import { Select } from '../../../../kit/fields/select';
import { Switch } from '../../../../kit/fields/switch';
import { TextField } from '../../../../kit/fields/text_field';
import { recordIn, useRecordForm } from '../../../../kit/fields/use_record_form';
import { useSureRequest } from '../../../../kit/fields/use_sure_request';
import { SheetHead } from '../../../../kit/layers/sheet_head';
import { Box } from '../../../../kit/look/layout';
import { Text } from '../../../../kit/look/text';
import { useUnsaved } from '../../../../kit/page/unsaved';
import { errorMessage, errorText, HttpFailure, Refusal } from '../../../../util/failure';
import { asText, type RecordMap } from '../../../../util/parse';
import { CLOSE_UNSAVED } from '../../../shared/dialogs/close_unsaved';
import { RecordFailure } from '../../../shared/record_failure';
import { SaveButton } from '../../../shared/save_button';
import { ExplanationEditor } from '../../../shared/writing/explanation_editor';
import { correctionBody, correctionCreation, correctionDraft } from './correction_draft';

interface Props {
  courseId: number;
  /** The correction to be changed; none for a new one. */
  correction?: RecordMap;
  /** The course's exams: a correction may be about one of them. */
  exams: readonly RecordMap[];
  close: (isSaved: true) => void;
}

export const correctionTitle = (correction: RecordMap | undefined): string =>
  correction ? 'সংশোধনী সম্পাদনা' : 'নতুন সংশোধনী';

/** Posts a correction for a course's students, or changes one. Answers true once it is saved. */
export function CorrectionSheet({ courseId, correction, exams, close }: Props) {
  // An existing correction is shown at once from the record passed in, while `read` fetches the
  // course's corrections and picks this one by its id. A new one has neither.
  const form = useRecordForm({
    known: correction,
    read:
      correction && recordIn(correction.id, () => CoursesDeskApi.adminCourseCorrections(courseId)),
    draftOf: correctionDraft,
    // Spaces alone don't count, since correctionBody trims both texts and would send them empty.
    // The exam may stay null.
    check: ({ title, body }) => {
      if (!title.trim() || !body.trim()) throw new Refusal('শিরোনাম ও বিবরণ দুটোই লাগবে।');
    },
  });
  const { draft, set } = form;
  // Called for an existing correction too, as hooks must run in the same order on each render;
  // only a new one is sent through it. The course id in the name keeps the requests of different
  // courses apart.
  const creation = useSureRequest(
    `correction for course ${courseId}`,
    () => correctionCreation(courseId),
    () => {},
  );
  const [problem, setProblem] = useState('');
  useUnsaved(form.isChanged, CLOSE_UNSAVED);

  const save = async () => {
    // Clears the message of an earlier try, so that it doesn't stand there while the next one
    // runs.
    setProblem('');
    try {
      await form.save(async (draft) => {
        // Built from the draft that form.save passes in, not from the one this render holds: the
        // inner name hides the outer one.
        const body = correctionBody(draft);
        await (correction
          ? CoursesDeskApi.adminCourseCorrectionSave(courseId, body, correction.id)
          : creation.send(body));
      });
      // Reached only when form.save didn't throw.
      close(true);
    } catch (failure) {
      // This one failure is recognised by identity and leaves no message in `problem`; the sheet
      // just stays open.
      if (failure === form.form.unread) return;
      setProblem(failure instanceof HttpFailure ? errorText(failure) : errorMessage(failure));
    }
  };

  return (
    <>
      <SheetHead title={correctionTitle(correction)} />
      <Box padding={[4, 16, 16, 16]}>
        <Form onSubmit={save}>
          <RecordFailure of={form} />
          <TextField label="শিরোনাম" value={draft.title} onChange={set('title')} />
          <Select
            label="কোন পরীক্ষার (ঐচ্ছিক)"
            choices={[
              { value: null, label: '— কোনোটি নয় —' },
              ...exams.map(({ id, title }) => ({ value: id, label: asText(title) })),
            ]}
            value={draft.examId}
            onChange={set('examId')}
          />
          <ExplanationEditor label="বিবরণ" minLines={4} value={draft.body} onChange={set('body')} />
          <Switch label="শিক্ষার্থীরা দেখতে পাবে" on={draft.isVisible} onChange={set('isVisible')} />
          {problem && <Text color="error">{problem}</Text>}
          <SaveButton />
        </Form>
      </Box>
    </>
  );
}
