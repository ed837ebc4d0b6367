import { accessSync, constants } from 'node:fs';
import { delimiter, join } from 'node:path';

/** Where the first of these programs stands on the PATH. */
export function onPath(...names: string[]): string | undefined {
  const folders = (process.env.PATH ?? '').split(delimiter);
  return names
    .flatMap((name) => folders.map((folder) => join(folder, name)))
    .find((file) => {
      try {
        accessSync(file, constants.X_OK);
        return true;
      } catch {
        return false;
      }
    });
}

/** The browser as people have it. CHROMIUM names one that is not on the PATH. */
export const fullBrowser = (): string | undefined =>
  process.env.CHROMIUM ||
  onPath('chromium', 'chromium-browser', 'google-chrome', 'google-chrome-stable');

/** The browser's engine without the rest of it, where there is one: many start at once. */
export const leanBrowser = (): string | undefined =>
  process.env.CHROMIUM || onPath('chromium-headless-shell') || fullBrowser();

/** No calls home: on a closed network they are refused by the hundred and cost time. */
export const BROWSER_FLAGS = [
  '--disable-background-networking',
  '--disable-component-update',
  '--disable-gpu',
  '--disable-quic',
  '--disable-sync',
  '--no-first-run',
];
