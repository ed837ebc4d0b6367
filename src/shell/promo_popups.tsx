import { Api } from '../api/api';
import { PromoApi } from '../api/promo_calls';
import { needMap, needWhole } from '../api/shape';
import type { PageRoute } from '../kit/page/navigator';
import { withLimit } from '../util/failure';
import { asText } from '../util/parse';
import { dialogPlace } from './dialog_place';
import { duePromo, markSeen } from './promo';
import { PromoDialog } from './promo_dialog';
import { warmImage } from './warm_image';

/** How long a pop-up waits for its image, in milliseconds. */
const IMAGE_LIMIT = 6000;

let shown = false;

/** Promotions of the administrators. Whatever goes wrong, nobody is told: there is just none. */
export const PromoPopups = {
  /** Fetches the images of all promotions, the pop-ups' first. */
  async prewarm(): Promise<void> {
    const { popups, heroes, products } = await PromoApi.promoSets();
    for (const promo of [...popups, ...heroes, ...products]) {
      const { id, version, has_image } = needMap(promo, 'promo');
      if (id == null || has_image !== true) continue;
      void warmImage(Api.I.promoImageUrl(needWhole(id, 'id'), asText(version)));
    }
  },

  /** Shows the pop-up whose turn it is, one in a run at most, and waits until it is closed. */
  async maybeShow(home: PageRoute): Promise<void> {
    if (shown) return;
    shown = true;
    const popups = await PromoApi.promos();
    const now = Date.now();
    const promo = home.shown && duePromo(popups, now);
    if (!promo) return;
    markSeen(promo, now);
    void PromoApi.promoSeen(promo.id);
    const image = promo.hasImage && warmImage(Api.I.promoImageUrl(promo.id, promo.version));
    const warm = image && (await withLimit(image, IMAGE_LIMIT).catch(() => false));
    const place = await dialogPlace(home);
    if (!home.shown) return;
    await place.dialog((close) => <PromoDialog promo={promo} warm={warm} onClose={close} />, {
      label: promo.title || 'বিজ্ঞাপন',
    });
  },
};
