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
