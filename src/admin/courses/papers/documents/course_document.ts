import { CoursesDeskApi } from '../../../../api/desks/courses_calls';
import { readable } from '../../../../api/desks/document_upload';
import { inBase64 } from '../../../../device/file_picker';
import type { FileKind, FileLimit } from '../../../../util/chosen_file';
import { Refusal } from '../../../../util/failure';
import { pictureType } from '../../../../util/file_type';
import { asText } from '../../../../util/parse';
import { hasContent } from '../has_content';

export type Slot = 'routine' | 'syllabus';
export type Type = 'none' | 'html' | 'text' | 'image' | 'pdf';

/** What may stand in a slot, and the shorter name for what stands there. */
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

/** The words of a slot, which it keeps in both forms while it is edited. */
export interface Words {
  text: string;
  html: string;
}

export async function wordsOf(courseId: number, slot: Slot): Promise<Words> {
  const { text, html } = await CoursesDeskApi.adminCourseAssetRaw(courseId, slot);
  return { text: asText(text), html: asText(html) };
}

/** What is to stand in a slot from now on. */
export interface Content extends Words {
  type: Type;
  /** Of this type, picked just now. */
  file: File | null;
  /** The type that stands there already. */
  stored: string;
}

/** Puts it there. What is missing is refused, and nothing is sent. */
export async function saveDocument(courseId: number, slot: Slot, content: Content): Promise<void> {
  const { type, file, html } = content;
  const text = content.text.trim();
  if (type === 'text' && !text) throw new Refusal('লেখা দিন, নয়তো "কিছু না" রাখুন', 'text');
  if (type === 'html' && !hasContent(html)) {
    throw new Refusal('বাক্সটা খালি — ডক থেকে কপি করে পেস্ট করুন');
  }
  // Alone the type would turn a stored PDF into a picture that nobody can open.
  if (isFile(type) && !file && content.stored !== type) throw new Refusal('ফাইল বাছাই করুন');
  await CoursesDeskApi.adminCourseAsset(courseId, slot, type, {
    ...(type === 'text' && { text }),
    ...(type === 'html' && { html }),
    ...(isFile(type) &&
      file && {
        data: await readable(inBase64(file)),
        mime: type === 'pdf' ? 'application/pdf' : pictureType(file.name),
      }),
  });
}
