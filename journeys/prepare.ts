import { build } from 'vite';
import { unpackChromium111 } from './chromium_111';

/** Before the first journey: the client and the kit's gallery as they are now, and the old browser. */
export default async function prepare(): Promise<void> {
  await Promise.all([
    build({ logLevel: 'warn' }),
    build({ mode: 'gallery', logLevel: 'warn' }),
    unpackChromium111(),
  ]);
}
