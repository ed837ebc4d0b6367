import { App } from '@capacitor/app';
import { outsideAddress } from './outside_address';

/** Other apps may hand over anything as a link. */
const parametersOf = (link = '') => new URLSearchParams(/\?[^#]*/.exec(link)?.[0]);

const launch = await App.getLaunchUrl().catch(() => undefined);
/** The parameters of the newest link that led here. */
let parameters = parametersOf(launch?.url);

export const startParameter = (name: string): string | null => parameters.get(name);

/** The app has no address, and whoever comes back to it is not led to the old link again. */
export function replaceInAddress(_name: string, _others: Record<string, string>): void {}

export function onLink(hear: () => void): void {
  // The link that started the client is told once more, to the first who listens.
  let known = launch?.url;
  void App.addListener('appUrlOpen', ({ url }) => {
    const isNew = url !== known;
    known = undefined;
    if (!isNew) return;
    parameters = parametersOf(url);
    hear();
  });
}

/** Set by the native side: answers at once, while a call over the bridge would answer later. */
declare const outsideLinks: { open(address: string): boolean };

export function openOutside(url: string): boolean {
  const address = outsideAddress(url);
  return address !== null && outsideLinks.open(address);
}
