import { family } from '../request';

/** Whether a newer build of the Android client is out. */
export const releases = family();

releases.get('/app-version', (c) => {
  const installed = Number(c.req.query('code')) || 0;
  const newer = c.var.world.releases
    .filter(({ versionCode }) => versionCode > installed)
    .toSorted((a, b) => b.versionCode - a.versionCode);
  const [latest] = newer;
  if (!latest) return c.json({ update_available: false });
  return c.json({
    update_available: true,
    // One compulsory release in between bars every build before it.
    mandatory: newer.some(({ isMandatory }) => isMandatory),
    requires_reinstall: newer.some(({ requiresReinstall }) => requiresReinstall),
    latest_code: latest.versionCode,
    latest_name: latest.versionName,
    notes: latest.notes,
    url: latest.url,
  });
});
