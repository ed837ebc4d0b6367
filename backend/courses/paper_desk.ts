/*
 * Lets administrators read and replace the two documents that belong to a course, its routine and
 * its syllabus. Both routes first settle the course and the slot. A post then builds a complete
 * new document from the request and puts it in place of the old one. Every refusal happens before
 * that assignment, so a rejected request leaves the slot as it was.
 */
import { asText } from '../../src/util/parse';
import { storedFile } from '../documents/library';
import { refuse, refuseField } from '../refusal';
import { type Asked, adminFamily, body, text } from '../request';
import { type Course, type CourseDocument, courseById } from './courses';

/** A course's routine and its syllabus, as administrators fill them. */
export const paperDesk = adminFamily();

/**
 * In bytes after decoding: 12,582,912, and a file of exactly that size still passes.
 */
const MOST = 12 * 1024 * 1024;

/** Students open them outside the client too: nothing else is ever served there. */
const FILE_TYPES = {
  image: ['image/png', 'image/jpeg', 'image/webp'],
  pdf: ['application/pdf'],
};

/** The document that a request names, and what changes it. */
function slotOf(c: Asked, slot: unknown) {
  const course: Course = courseById(c.var.world, c.req.param('id'));
  if (slot !== 'routine' && slot !== 'syllabus') return refuse(404, 'এমন কোনো পাতা কোর্সে নেই।');
  return { course, slot } as const;
}

paperDesk.get('/courses/:id/asset/:slot', (c) => {
  const { course, slot } = slotOf(c, c.req.param('slot'));
  // For an image or a PDF only the kind goes out here, never the stored file.
  const { type, text, html } = course[slot];
  return c.json({ slot, type, text, html });
});

paperDesk.post('/courses/:id/asset', async (c) => {
  const sent = await body(c);
  const { course, slot } = slotOf(c, sent.slot);
  course[slot] = documentIn(sent, course[slot]);
  return c.json({ slot, type: course[slot].type });
});

/** Of a file that is there already only its kind is sent. */
function documentIn(sent: Record<string, unknown>, old: CourseDocument): CourseDocument {
  const { type } = sent;
  switch (type) {
    case 'none':
      return { type };
    case 'text':
      return { type, text: text(sent.text).trim() || refuseField('text', 'লেখা দিন।') };
    case 'html':
      return { type, html: text(sent.html) || refuseField('html', 'পেস্ট করা লেখাটি খালি।') };
    case 'image':
    case 'pdf':
      // Without new data the old document is kept, but only under its own kind: a stored PDF sent
      // again as 'image' falls through to `fileIn` and is refused there for having no bytes.
      if (sent.data === undefined && old.type === type && old.file) return old;
      return { type, file: fileIn(sent, type) };
    default:
      return refuseField('type', `“${asText(type)}” ধরনটি অচেনা।`);
  }
}

function fileIn({ data, mime }: Record<string, unknown>, kind: keyof typeof FILE_TYPES) {
  // An unlisted type is refused last, so a missing file is reported before a wrong type.
  const type = FILE_TYPES[kind].find((known) => known === mime);
  const bytes = new Uint8Array(Buffer.from(text(data), 'base64'));
  if (bytes.length === 0) refuseField('data', 'ফাইল বাছাই করুন।');
  if (bytes.length > MOST) refuseField('data', 'ফাইল বড় — সর্বোচ্চ ১২MB');
  return storedFile(type ?? refuseField('mime', 'এ ধরনের ফাইল রাখা যায় না।'), () => bytes);
}
