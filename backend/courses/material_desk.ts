/*
 * Lists, adds, changes and deletes a course's materials, and moves or copies them to another
 * place. A material is looked up within the course in the address, and a folder within the course
 * that the material is going to, so that both belong to the same one. The small readers further
 * down turn sent fields into values or refuse them, and materialReply shapes what goes back.
 */
import { outsideAddress } from '../../src/device/outside_address';
import { newToken } from '../accounts/people';
import { type StoredFile, storedFile } from '../documents/library';
import { add, drop, recordById } from '../records';
import { refuse, refuseField } from '../refusal';
import { type Asked, adminFamily, body, text } from '../request';
import type { World } from '../world';
import { filePath, sizeKb } from './course_reply';
import { type Course, courseById, type Material } from './courses';
import { foldersOf } from './folder_desk';

/** The files and links that a course's students find in it. */
export const materialDesk = adminFamily();

const PATH = '/courses/:courseId/materials';
const MOST_KB = 12 * 1024;
/** What a browser shows as a picture and never runs. */
const PICTURE = /^image\/(png|jpeg|jpg|webp|gif|heic|bmp)$/;

const courseOf = (c: Asked) => courseById(c.var.world, c.req.param('courseId'));

const materialsOf = (world: World, { id }: Course): Material[] =>
  world.materials.filter(({ courseId }) => courseId === id);

const materialOf = (c: Asked) =>
  recordById(materialsOf(c.var.world, courseOf(c)), c.req.param('id'), 'ফাইলটি আর নেই।');

materialDesk.get(PATH, (c) => c.json(materialsOf(c.var.world, courseOf(c)).map(materialReply)));

materialDesk.post(PATH, async (c) => {
  const { world } = c.var;
  const sent = await body(c);
  const course = courseOf(c);
  const kind = (['pdf', 'image', 'link'] as const).find((one) => one === sent.kind);
  if (!kind) return refuseField('kind', 'ফাইলের ধরন বাছুন।');
  const isLink = kind === 'link';
  // Fields are read while the record is being built, so a refusal in one of them comes before add
  // and leaves nothing behind.
  const material = add<Material>(world.materials, {
    courseId: course.id,
    folderId: folderIn(world, course, sent.folder_id),
    title: titleIn(sent),
    description: text(sent.description).trim(),
    kind,
    url: isLink ? linkIn(sent) : '',
    ...(!isLink && { file: fileIn(kind, sent) }),
    isVisible: sent.is_visible !== false,
    key: newToken(),
  });
  return c.json(materialReply(material));
});

/** What is not sent stays as it is. */
materialDesk.post(`${PATH}/:id`, async (c) => {
  const sent = await body(c);
  const material = materialOf(c);
  const said = (key: string) => sent[key] !== undefined;
  // kind, url, file and key are not changed here, whatever is sent. Visibility is stricter than on
  // adding: there anything but false shows the material, here only true does.
  Object.assign(material, {
    ...(said('title') && { title: titleIn(sent) }),
    ...(said('description') && { description: text(sent.description).trim() }),
    ...(said('folder_id') && { folderId: folderIn(c.var.world, courseOf(c), sent.folder_id) }),
    ...(said('is_visible') && { isVisible: sent.is_visible === true }),
  });
  return c.json(materialReply(material));
});

materialDesk.delete(`${PATH}/:id`, (c) => {
  const material = materialOf(c);
  drop(c.var.world.materials, (one) => one === material);
  return c.json({});
});

/** To a folder of this or of another course. A copy is a file of its own. */
materialDesk.post(`${PATH}/:id/move`, async (c) => {
  const { world } = c.var;
  const sent = await body(c);
  const course = sent.course_id == null ? courseOf(c) : courseById(world, sent.course_id);
  // The id is split off so that a copy gets one of its own, while a move uses it to find the
  // record again.
  const { id, ...material } = materialOf(c);
  // Without folder_id the material ends up in no folder, even when it stays in its course.
  const place = { courseId: course.id, folderId: folderIn(world, course, sent.folder_id) };
  // A copy gets a new key, so the two are opened by different ones; a move keeps the key it had.
  const there =
    sent.copy === true
      ? add<Material>(world.materials, { ...material, ...place, key: newToken() })
      : Object.assign(recordById(world.materials, id, ''), place);
  return c.json(materialReply(there));
});

const titleIn = (sent: Record<string, unknown>) =>
  text(sent.title).trim() || refuseField('title', 'একটি নাম দিন');

/**
 * outsideAddress only decides whether the link will do; what is kept is the typed text, trimmed.
 */
const linkIn = ({ url }: Record<string, unknown>): string =>
  outsideAddress(text(url)) === null ? refuseField('url', 'লিংক দিন') : text(url).trim();

const folderIn = (world: World, course: Course, id: unknown): number | null =>
  id == null ? null : recordById(foldersOf(world, course), id, 'ফোল্ডারটি আর নেই।').id;

function fileIn(kind: 'pdf' | 'image', sent: Record<string, unknown>): StoredFile {
  const type = text(sent.mime);
  // SVG is not among the pictures in PICTURE, so it is refused along with other unlisted types.
  const fits = kind === 'pdf' ? type === 'application/pdf' : PICTURE.test(type);
  if (!fits) refuse(422, 'এই ধরনের ফাইল রাখা যায় না।');
  // Text that is not base64 doesn't throw here; characters that don't belong are skipped, and what
  // comes out empty is refused next.
  const bytes = new Uint8Array(Buffer.from(text(sent.data), 'base64'));
  if (bytes.length === 0) refuseField('data', 'ফাইল বাছাই করুন');
  // Rounded to whole KB and held against 12 * 1024 = 12288, so a file passes until it reaches
  // 12288.5 KB.
  if (Math.round(bytes.length / 1024) > MOST_KB) refuse(422, 'ফাইলটি ১২MB-এর বেশি — ছোট ফাইল দিন');
  return storedFile(type, () => bytes);
}

/** With the address that opens the file, as students get it. */
const materialReply = (material: Material) => ({
  id: material.id,
  title: material.title,
  description: material.description || null,
  kind: material.kind,
  url: material.url || null,
  folder_id: material.folderId,
  is_visible: material.isVisible,
  size_kb: material.file ? sizeKb(material) : null,
  file_path: filePath(material),
});
