import { family } from '../request';

/** A build of the Android client that the administrators have announced. */
export interface Release {
  id: number;
  versionCode: number;
  versionName: string;
  notes: string;
  /** Older builds may no longer be used. */
  isMandatory: boolean;
  requiresReinstall: boolean;
  url: string;
}

/** A release with the announcement's own defaults. */
export function release(versionCode: number, own: Partial<Release> = {}): Release {
  return {
    id: versionCode,
    versionCode,
    versionName: `1.${versionCode}.0`,
    notes: '',
    isMandatory: false,
    requiresReinstall: false,
    url: 'https://example.com/kelvano.apk',
    ...own,
  };
}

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
