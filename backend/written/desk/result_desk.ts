import { deskOf } from '../../checking/pieces';
import { publishChecked } from '../../checking/publishing';
import { examById } from '../../exams/exams';
import { type Asked, adminFamily } from '../../request';
import { partToSetUp } from '../written_parts';
import { markSheet } from './mark_sheet';

/** What comes of a written exam: its results, its merit list and the sheet with all marks. */
export const resultDesk = adminFamily();

function deskAt(c: Asked) {
  const exam = examById(c.var.world, c.req.param('id'));
  return deskOf(c.var.world, exam, partToSetUp(c.var.world, exam));
}

resultDesk.post('/written/:id/publish', (c) =>
  c.json({ published: publishChecked(c.var.world, deskAt(c)) }),
);

/** Opening it again changes nothing. */
resultDesk.post('/written/:id/merit-publish', (c) => {
  deskAt(c).part.meritSince ??= c.var.world.now();
  return c.json({});
});

resultDesk.get('/written/:id/export', (c) =>
  c.body(markSheet(c.var.world, deskAt(c)), 200, { 'Content-Type': 'text/csv; charset=utf-8' }),
);
