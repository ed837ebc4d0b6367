export interface Promo {
  id: number;
  placement: 'popup' | 'hero' | 'product';
  title: string;
  body: string;
  linkUrl: string;
  linkLabel: string;
  isActive: boolean;
  repeatHours: number;
  sortOrder: number;
  price: number | null;
  oldPrice: number | null;
  checkoutUrl: string;
  image: { type: string; bytes: Uint8Array<ArrayBuffer> } | null;
  /** Rises with every change, so that a new picture gets a new address. */
  version: number;
  viewCount: number;
  clickCount: number;
}

/** A promo with the editor's own defaults. */
export function promo(id: number, own: Partial<Promo>): Promo {
  return {
    id,
    placement: 'popup',
    title: '',
    body: '',
    linkUrl: '',
    linkLabel: '',
    isActive: true,
    repeatHours: 24,
    sortOrder: 0,
    price: null,
    oldPrice: null,
    checkoutUrl: '',
    image: null,
    version: 1,
    viewCount: 0,
    clickCount: 0,
    ...own,
  };
}

/** Slides only: a pop-up would stand in the way of every journey that is not about pop-ups. */
export function demoPromos(): Promo[] {
  return [
    promo(1, {
      placement: 'hero',
      title: 'সাপ্তাহিক মডেল টেস্ট',
      image: picture('#0F6A49', '#B8892B'),
    }),
  ];
}

function picture(ground: string, accent: string): Promo['image'] {
  const drawing = `<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 960 400">
    <rect width="960" height="400" fill="${ground}"/><circle cx="760" cy="200" r="120" fill="${accent}"/>
  </svg>`;
  return { type: 'image/svg+xml', bytes: new TextEncoder().encode(drawing) };
}
