/*
 * Lists, adds, changes and deletes the material folders of one course. A folder is looked up among
 * those of the course in the address, so an id from another course is not found. Forms go through
 * folderIn, which turns the keys that were sent into a partial folder, and what is listed, added
 * or changed goes back through folderReply.
 */
import { add, drop, recordById } from '../records';
import { refuseField } from '../refusal';
import { type Asked, adminFamily, body, text } from '../request';
import type { World } from '../world';
import { type Course, courseById, type MaterialFolder } from './courses';

/** The folders in which a course's files lie. */
export const folderDesk = adminFamily();

const PATH = '/courses/:courseId/material-folders';

export const foldersOf = (world: World, { id }: Pick<Course, 'id'>): MaterialFolder[] =>
  world.materialFolders.filter(({ courseId }) => courseId === id);

const folderOf = (c: Asked) => {
  const { world } = c.var;
  const course = courseById(world, c.req.param('courseId'));
  return recordById(foldersOf(world, course), c.req.param('id'), 'ফোল্ডারটি আর নেই।');
};

folderDesk.get(PATH, (c) => {
  const { world } = c.var;
  const course = courseById(world, c.req.param('courseId'));
  return c.json({ folders: foldersOf(world, course).map(folderReply) });
});

/** Its files stay, in no folder. */
folderDesk.delete(`${PATH}/:id`, (c) => {
  const { world } = c.var;
  const folder = folderOf(c);
  drop(world.materialFolders, (one) => one === folder);
  // A folderId left behind would point to a folder that is gone.
  for (const material of world.materials) {
    if (material.folderId === folder.id) material.folderId = null;
  }
  return c.json({});
});

folderDesk.post(PATH, async (c) => {
  const { world } = c.var;
  const { id: courseId } = courseById(world, c.req.param('courseId'));
  const said = folderIn(await body(c));
  // folderIn refuses a blank name but lets an absent one pass, which suits a change and not a new
  // folder.
  if (!said.name) refuseField('name', 'ফোল্ডারের একটি নাম দিন');
  const first = { courseId, name: '', description: '', planPart: null, isVisible: true };
  return c.json(folderReply(add<MaterialFolder>(world.materialFolders, { ...first, ...said })));
});

folderDesk.post(`${PATH}/:id`, async (c) => {
  // The form is checked before anything is assigned, so a refused one leaves the folder as it was.
  const said = folderIn(await body(c));
  return c.json(folderReply(Object.assign(folderOf(c), said)));
});

/** What a form says of a folder; a key that is absent says nothing. */
function folderIn(sent: Record<string, unknown>): Partial<MaterialFolder> {
  const said = (key: string) => sent[key] !== undefined;
  const part = sent.plan_part;
  // A key sent as null counts as said: plan_part null, or an unknown part, sets the folder back to
  // no part, and is_visible is on only for true itself.
  return {
    ...(said('name') && {
      name: text(sent.name).trim() || refuseField('name', 'ফোল্ডারের একটি নাম দিন'),
    }),
    ...(said('description') && { description: text(sent.description).trim() }),
    ...(said('plan_part') && { planPart: part === 'MCQ' || part === 'WRITTEN' ? part : null }),
    ...(said('is_visible') && { isVisible: sent.is_visible === true }),
  };
}

function folderReply({ id, name, description, planPart, isVisible }: MaterialFolder) {
  return {
    id,
    name,
    description: description || null,
    plan_part: planPart,
    is_visible: isVisible,
  };
}
