import { isMap } from '../util/parse';
import { forOthersToo } from '../util/waiting';
import { Api } from './api';
import { ask, get } from './http_client';
import { needList } from './shape';

/** Promotions by their place: pop-ups, and the home's slides and product cards. */
export interface PromoSets {
  popups: unknown[];
  heroes: unknown[];
  products: unknown[];
}

function placed(reply: unknown): PromoSets {
  const { popups, heroes, products } = isMap(reply)
    ? reply
    : { popups: Array.isArray(reply) ? reply : null };
  return {
    popups: needList(popups ?? [], 'popups'),
    heroes: needList(heroes ?? [], 'heroes'),
    products: needList(products ?? [], 'products'),
  };
}

export function promoCalls({ client: { any, nothing } }: Api) {
  /** Loaded once for the whole run, and shared by all who ask meanwhile. */
  let sets: Promise<PromoSets> | null = null;

  const promoSets = (): Promise<PromoSets> => {
    if (sets) return sets;
    const loading = forOthersToo(() => any(get('/promos'))).then(placed);
    sets = loading;
    loading.catch(() => {
      if (sets === loading) sets = null;
    });
    return loading;
  };

  return {
    promoSets,
    promos: async () => (await promoSets()).popups,
    /** The next who asks gets the promotions anew. */
    clearPromoCache: () => {
      sets = null;
    },
    /** Tells that a promotion was shown, or that its link was opened. Never fails. */
    promoSeen: (id: number, { click = false } = {}) =>
      nothing(ask(`/promos/${id}/seen`, { click })).catch(() => {}),
  };
}

export const PromoApi = promoCalls(Api.I);
