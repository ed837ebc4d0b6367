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
