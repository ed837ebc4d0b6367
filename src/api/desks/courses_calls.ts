import type { JsonMap } from '../../util/parse';
import { Api } from '../api';
import { get, given, post, put, remove } from '../http_client';

/** What an administrator says to a payment, besides yes or no. */
export interface PurchaseDecision {
  /** What has really arrived, in taka. */
  amount?: number | null;
  /** Why it is refused; the student reads it. */
  note?: string;
}

/** What stands in a course's routine or syllabus; a file in Base64. */
interface AssetContent {
  text?: string | null;
  html?: string | null;
  data?: string | null;
  mime?: string | null;
}

/** Courses, as administrators fill and sell them. */
export const coursesCalls = ({ client: { map, list, nothing } }: Api) => ({
  adminCourses: () => list(get('/admin/courses')),
  adminCourseCreate: (course: JsonMap) => map(post('/admin/courses', course)),
  /** What is undefined stays as it is stored; a null empties it. */
  adminCourseUpdate: (id: number, course: JsonMap) => map(put(`/admin/courses/${id}`, course)),
  adminCourseDelete: (id: number) => nothing(remove(`/admin/courses/${id}`)),
  /** Puts an exam into the course, or takes it out; the exam itself stays. */
  adminCourseSetExam: (id: number, examId: number, attach = true) =>
    map(post(`/admin/courses/${id}/exams`, { exam_id: examId, attach })),

  adminCourseMaterials: (courseId: number) => list(get(`/admin/courses/${courseId}/materials`)),
  /** Adds a file to the course. Its content is part of the map, in Base64. */
  adminCourseMaterialAdd: (courseId: number, material: JsonMap) =>
    map(post(`/admin/courses/${courseId}/materials`, material)),
  adminCourseMaterialUpdate: (courseId: number, id: number, changes: JsonMap) =>
    map(post(`/admin/courses/${courseId}/materials/${id}`, changes)),
  adminCourseMaterialDelete: (courseId: number, id: number) =>
    nothing(remove(`/admin/courses/${courseId}/materials/${id}`)),
  /** Moves or copies a file. Without a folder it lies in none; without another course it stays in its own. */
  adminCourseMaterialMove: (
    courseId: number,
    id: number,
    to: { folderId: number | null; courseId?: number | null; copy: boolean },
  ) =>
    map(
      post(`/admin/courses/${courseId}/materials/${id}/move`, {
        folder_id: to.folderId,
        course_id: to.courseId ?? undefined,
        copy: to.copy,
      }),
    ),
  adminCourseMaterialFolders: (courseId: number) =>
    map(get(`/admin/courses/${courseId}/material-folders`)),
  adminCourseMaterialFolderAdd: (courseId: number, folder: JsonMap) =>
    map(post(`/admin/courses/${courseId}/material-folders`, folder)),
  adminCourseMaterialFolderUpdate: (courseId: number, id: number, changes: JsonMap) =>
    map(post(`/admin/courses/${courseId}/material-folders/${id}`, changes)),
  /** Deletes a folder. Its files stay, in no folder. */
  adminCourseMaterialFolderDelete: (courseId: number, id: number) =>
    nothing(remove(`/admin/courses/${courseId}/material-folders/${id}`)),

  /** The text of a routine or syllabus as it is stored. */
  adminCourseAssetRaw: (courseId: number, slot: string) =>
    map(get(`/admin/courses/${courseId}/asset/${slot}`)),
  adminCourseAsset: (courseId: number, slot: string, type: string, content: AssetContent = {}) => {
    const { text, html, data, mime } = content;
    const sent = { slot, type, ...given({ text, html, data, mime }) };
    return map(post(`/admin/courses/${courseId}/asset`, sent));
  },

  adminSyllabusParts: (courseId: number) => list(get(`/admin/courses/${courseId}/syllabus-parts`)),
  adminSyllabusPartCreate: (courseId: number, part: JsonMap) =>
    map(post(`/admin/courses/${courseId}/syllabus-parts`, part)),
  adminSyllabusPartUpdate: (partId: number, part: JsonMap) =>
    map(put(`/admin/syllabus-parts/${partId}`, part)),
  adminSyllabusPartDelete: (partId: number) => nothing(remove(`/admin/syllabus-parts/${partId}`)),

  adminCourseCorrections: (courseId: number) => list(get(`/admin/courses/${courseId}/corrections`)),
  /** A new correction has no id yet. */
  adminCourseCorrectionSave: (courseId: number, correction: JsonMap, id: number | null) => {
    const all = `/admin/courses/${courseId}/corrections`;
    return map(post(id === null ? all : `${all}/${id}`, correction));
  },
  adminCourseCorrectionDelete: (courseId: number, id: number) =>
    nothing(remove(`/admin/courses/${courseId}/corrections/${id}`)),

  /** All payments for courses, or those of one status. */
  adminCoursePurchases: (status: string | null = null) =>
    list(get('/admin/course-purchases', { status })),
  adminDecideCoursePurchase: (
    id: number,
    approve: boolean,
    { amount, note }: PurchaseDecision = {},
  ) =>
    nothing(
      post(
        `/admin/course-purchases/${id}/decide`,
        given({ approve, amount, admin_note: note?.trim() || null }),
      ),
    ),
  adminAddPurchaseSeats: (purchaseId: number, count: number, mobiles?: readonly string[]) =>
    map(post(`/admin/course-purchases/${purchaseId}/seats`, given({ count, mobiles }))),
  /** The seats that were paid for and belong to nobody. */
  adminStrandedSeats: () => map(get('/admin/seats/stranded')),
  /** Gives a seat to the account with this number, or to nobody. */
  adminCourseSeatUpdate: (
    seatId: number,
    { mobile, release }: { mobile?: string | null; release: boolean },
  ) => map(post(`/admin/course-seats/${seatId}`, given({ mobile, release }))),
});

export const CoursesDeskApi = coursesCalls(Api.I);
