import type { PageRoute } from '../kit/page/navigator';
import { AppUpdate } from './app_update';
import { PromoPopups } from './promo_popups';
import { sendUnsentInk } from './unsent_ink';
import { sendUnsentPhotos } from './unsent_photos';

/**
 * What the client does and tells unasked once it has started: a newer version first, then a promotion.
 * Where it can't find out, it says nothing.
 */
export async function tellNews(home: PageRoute): Promise<void> {
  sendUnsentInk().catch(() => {});
  sendUnsentPhotos().catch(() => {});
  PromoPopups.prewarm().catch(() => {});
  await AppUpdate.check(home).catch(() => {});
  if (home.shown) await PromoPopups.maybeShow(home).catch(() => {});
}
