/*
 * Lets administrators list, announce and remove releases. The public version check reads the same
 * `releases` of the world, so a change here shows in its next answer. `release` supplies the
 * defaults, among them the package's address, and `add` puts the announcement into the list.
 */
import { add, drop, recordById } from '../records';
import { refuseField } from '../refusal';
import { adminFamily, body, text } from '../request';
import { type Release, release } from './releases';

/** Builds of the Android client that administrators announce. */
export const releaseDesk = adminFamily();

const reply = (release: Release) => ({
  id: release.id,
  version_code: release.versionCode,
  version_name: release.versionName,
  notes: release.notes,
  is_mandatory: release.isMandatory,
  requires_reinstall: release.requiresReinstall,
});

releaseDesk.get('/app-releases', (c) => {
  // Releases with the same version code are ordered by id, the higher one first.
  const newestFirst = c.var.world.releases.toSorted(
    (a, b) => b.versionCode - a.versionCode || b.id - a.id,
  );
  return c.json(newestFirst.map(reply));
});

releaseDesk.post('/app-releases', async (c) => {
  const sent = await body(c);
  // Text, a fraction or a missing code becomes 0 and is refused on the next line, together with
  // negative numbers.
  const code = Number.isInteger(sent.version_code) ? Number(sent.version_code) : 0;
  if (code < 1) refuseField('version_code', 'versionCode একটি পূর্ণসংখ্যা।');
  const versionName =
    text(sent.version_name).trim() || refuseField('version_name', 'সংস্করণের নাম দিন।');
  // The address of the package comes from here: nobody types it.
  const { id: _, ...announced } = release(code, {
    versionName,
    notes: text(sent.notes).trim(),
    isMandatory: sent.is_mandatory === true,
    requiresReinstall: sent.requires_reinstall === true,
  });
  // The id from `release`, which is the version code, has been left out; the reply shows the
  // record that `add` returns.
  return c.json(reply(add(c.var.world.releases, announced)));
});

releaseDesk.delete('/app-releases/:id', (c) => {
  const { releases } = c.var.world;
  const gone = recordById(releases, c.req.param('id'), 'রিলিজটি আর নেই।');
  drop(releases, (one) => one === gone);
  return c.json({});
});
