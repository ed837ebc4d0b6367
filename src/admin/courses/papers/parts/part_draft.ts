import { CoursesDeskApi } from '../../../../api/desks/courses_calls';
import { Refusal } from '../../../../util/failure';
import { asText, type JsonMap } from '../../../../util/parse';
import { newRow, SureRequest } from '../../../../util/sure_request';
import { readSigned } from '../../../../util/typed_number';

/** A part of a course's syllabus, as its form holds it. */
export interface PartDraft {
  title: string;
  /**
   * Whether the details are a pasted document in place of plain text. The other one stays in the form until
   * it is closed.
   */
  isPasted: boolean;
  details: string;
  html: string;
  order: string;
  isVisible: boolean;
}

/** `place` is used as the order of a part that has none. */
export function partDraft(part: JsonMap, place: number): PartDraft {
  const html = asText(part.details_html);
  return {
    title: asText(part.title),
    isPasted: html.trim() !== '',
    details: asText(part.details),
    html,
    order: asText(part.sort_order ?? place),
    isVisible: part.is_visible !== false,
  };
}

/**
 * The request that saves a part. With a pasted document the plain details are not sent, and stay as they are
 * stored.
 */
export function partBody(draft: PartDraft, place: number): JsonMap {
  const title = draft.title.trim();
  if (!title) throw new Refusal('অংশের নাম দিন', 'title');
  return {
    title,
    ...(!draft.isPasted && { details: draft.details.trim() || null }),
    details_html: draft.isPasted && draft.html.trim() ? draft.html : null,
    sort_order: readSigned(draft.order, place),
    is_visible: draft.isVisible,
  };
}

/** Adds a part once, also where the answer is lost: students would see it twice. */
export const partCreation = (courseId: number) =>
  new SureRequest(
    (part: JsonMap) => CoursesDeskApi.adminSyllabusPartCreate(courseId, part),
    newRow(
      () => CoursesDeskApi.adminSyllabusParts(courseId),
      ['title', 'details', 'details_html', 'sort_order', 'is_visible'],
    ),
  );
