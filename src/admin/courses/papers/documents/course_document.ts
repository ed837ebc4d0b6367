import { CoursesDeskApi } from '../../../../api/desks/courses_calls';
import { readable } from '../../../../api/desks/document_upload';
import { inBase64 } from '../../../../device/file_picker';
import { recordIn } from '../../../../kit/fields/use_record_form';
import type { FileKind, FileLimit } from '../../../../util/chosen_file';
import { Refusal } from '../../../../util/failure';
import { pictureType } from '../../../../util/file_type';
import { asText, type JsonMap } from '../../../../util/parse';
import { hasContent } from '../has_content';

export type Slot = 'routine' | 'syllabus';
export type Type = 'none' | 'html' | 'text' | 'image' | 'pdf';

/** The types of a course's document; `short` names what is stored. */
export const TYPES: readonly { value: Type; label: string; short: string }[] = [
  { value: 'none', label: 'কিছু না', short: 'নেই' },
  { value: 'html', label: 'ডক থেকে কপি-পেস্ট (টেবিল/গ্রাফসহ)', short: 'পেস্ট করা ডক' },
  { value: 'text', label: 'লেখা', short: 'লেখা' },
  { value: 'image', label: 'ছবি', short: 'ছবি' },
  { value: 'pdf', label: 'PDF', short: 'PDF' },
];

export const knownType = (stored: string): Type =>
  TYPES.find(({ value }) => value === stored)?.value ?? 'none';

export const shortName = (stored: string): string =>
  TYPES.find(({ value }) => value === stored)?.short ?? 'নেই';

export const isFile = (type: Type): type is FileKind => type === 'image' || type === 'pdf';

export const LIMIT: FileLimit = { most: 12 * 1024 * 1024, tooLarge: 'ফাইল বড় — সর্বোচ্চ ১২MB' };

/** A course's document as it is stored. The text of one is loaded by itself: until then `text` is missing. */
export interface Stored {
  type: string;
  text?: string;
  html?: string;
}

/** The stored document as far as the course's own record tells of it. */
export const storedIn = (course: JsonMap, slot: Slot): Stored => ({
  type: asText(course[`${slot}_type`]) || 'none',
});

export async function readDocument(courseId: number, slot: Slot): Promise<Stored | undefined> {
  const [course, { text, html }] = await Promise.all([
    recordIn(courseId, CoursesDeskApi.adminCourses)(),
    CoursesDeskApi.adminCourseAssetRaw(courseId, slot),
  ]);
  return course && { ...storedIn(course, slot), text: asText(text), html: asText(html) };
}

/** A document as it is being edited; null stands for "unchanged". */
export interface Draft {
  type: Type;
  text: string | null;
  html: string | null;
  /** A file of this type that was picked just now. */
  file: File | null;
}

export const draftOf = (stored: Stored = { type: 'none' }): Draft => ({
  type: knownType(stored.type),
  text: null,
  html: null,
  file: null,
});

/** Saves a course's document and answers what is stored then. Where something is missing, nothing is sent. */
export async function saveDocument(
  courseId: number,
  slot: Slot,
  { type, file, ...words }: Draft,
  stored: Stored,
): Promise<Stored> {
  const text = (words.text ?? stored.text ?? '').trim();
  const html = words.html ?? stored.html ?? '';
  if (type === 'text' && !text) throw new Refusal('লেখা দিন, নয়তো "কিছু না" রাখুন', 'text');
  if (type === 'html' && !hasContent(html)) {
    throw new Refusal('বাক্সটা খালি — ডক থেকে কপি করে পেস্ট করুন');
  }
  // Without a new file the stored one would stay: a PDF under the name of a picture, which nobody can open.
  if (isFile(type) && !file && stored.type !== type) throw new Refusal('ফাইল বাছাই করুন');
  await CoursesDeskApi.adminCourseAsset(courseId, slot, type, {
    ...(type === 'text' && { text }),
    ...(type === 'html' && { html }),
    ...(isFile(type) &&
      file && {
        data: await readable(inBase64(file)),
        mime: type === 'pdf' ? 'application/pdf' : pictureType(file.name),
      }),
  });
  return { type, text, html };
}
