import { App } from '@capacitor/app';

const installed = await App.getInfo().catch(() => null);

/**
 * The version is the one that the phone has of the installed package, not the one that was built into the
 * client.
 */
export const appInfo = {
  version: installed?.version ?? '',
  build: Number(installed?.build ?? 0),
};
