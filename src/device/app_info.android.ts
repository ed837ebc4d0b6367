import { App } from '@capacitor/app';

const installed = await App.getInfo().catch(() => null);

/** The package counts, not what was built into it. */
export const appInfo = {
  version: installed?.version ?? '',
  build: Number(installed?.build ?? 0),
};
