import { build } from 'vite';
import { unpackChromium111 } from './chromium_111';

/**
 * Before the first journey: the client, what the Android app holds of it, and the kit's gallery, all
 * as they are now; and the old browser.
 */
export default async function prepare(): Promise<void> {
  await Promise.all([
    build({ logLevel: 'warn' }),
    build({ mode: 'android', logLevel: 'warn' }),
    build({ mode: 'gallery', logLevel: 'warn' }),
    unpackChromium111(),
  ]);
}
