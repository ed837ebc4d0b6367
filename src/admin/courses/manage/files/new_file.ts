import { CoursesDeskApi } from '../../../../api/desks/courses_calls';
import { outsideAddress } from '../../../../device/outside_address';
import type { FileLimit } from '../../../../util/chosen_file';
import { Refusal } from '../../../../util/failure';
import { endingOf } from '../../../../util/file_type';
import type { JsonMap, RecordMap } from '../../../../util/parse';
import { isSameValue } from '../../../../util/same';
import { newRow, SureRequest, unheardOr } from '../../../../util/sure_request';

/** What a course's file may be, as the form offers it. */
export type Kind = 'pdf' | 'image' | 'link';

export const sizeInKb = ({ size }: Pick<File, 'size'>): number => Math.round(size / 1024);

/** The backend takes up to twelve megabytes. The size is compared as it is shown: in rounded kilobytes. */
export const LIMIT: FileLimit = {
  most: 12_583_423,
  tooLarge: 'ফাইলটি ১২MB-এর বেশি — ছোট ফাইল দিন',
  anyPicture: true,
};

/** A picture is what its name says; where that has no ending, what the phone says. */
export function mimeOf({ name, type }: Pick<File, 'name' | 'type'>, kind: Kind): string {
  if (kind === 'pdf') return 'application/pdf';
  const ending = endingOf(name);
  return ending ? `image/${ending}` : type || 'image/jpeg';
}

/** The title that a file suggests: its name without the ending. */
export const titleOf = ({ name }: Pick<File, 'name'>): string => name.replace(/\.[^.]+$/, '');

export interface FileDraft {
  kind: Kind;
  title: string;
  description: string;
  link: string;
  folderId: number | null;
}

/** What the backend is sent, but for the file. What is missing is refused, one thing at a time. */
export function fileBody(draft: FileDraft, file: File | null): JsonMap {
  const { kind, folderId } = draft;
  const [title, description, url] = [draft.title, draft.description, draft.link].map((text) =>
    text.trim(),
  ) as [string, string, string];
  if (!title) throw new Refusal('একটি নাম দিন', 'title');
  if (kind === 'link' && outsideAddress(url) === null) throw new Refusal('লিংক দিন', 'link');
  if (kind !== 'link' && !file) throw new Refusal('ফাইল বাছাই করুন');
  return {
    title,
    ...(description && { description }),
    kind,
    ...(kind === 'link' && { url }),
    folder_id: folderId,
    is_visible: true,
  };
}

const isSameFile = (row: RecordMap, sent: JsonMap): boolean =>
  ['title', 'kind', 'folder_id', 'url'].every((key) => isSameValue(row[key], sent[key]));

/** Adds a file once, also where the answer is lost: students would see it twice. */
export const fileCreation = (courseId: number) =>
  new SureRequest(
    (file: JsonMap) => CoursesDeskApi.adminCourseMaterialAdd(courseId, file),
    newRow(() => CoursesDeskApi.adminCourseMaterials(courseId), isSameFile),
  );

interface Destination {
  /** Null for the course that it is in. */
  courseId: number | null;
  folderId: number | null;
  copy: boolean;
}

/** Moves a file or copies it, once. */
export function transferFile(courseId: number, file: RecordMap, to: Destination): Promise<unknown> {
  const send = () => CoursesDeskApi.adminCourseMaterialMove(courseId, file.id, to);
  // A move within the course can be sent again without harm, so a lost answer needs no care.
  if (!to.copy && to.courseId === null) return send();
  const target = to.courseId ?? courseId;
  const sent = { ...file, folder_id: to.folderId };
  return unheardOr(
    `${to.copy ? 'copy' : 'move'} file ${file.id} to ${target}/${to.folderId}`,
    () =>
      new SureRequest(
        send,
        newRow(
          () => CoursesDeskApi.adminCourseMaterials(target),
          (row) => isSameFile(row, sent),
        ),
      ),
  ).send({});
}
