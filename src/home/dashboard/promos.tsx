/*
 * Draws the promotions of the dashboard in two forms: wide slides that turn at the top, mixed with
 * course offers, and a strip of product cards. Both wrap each promotion in `Linked`, which works
 * out its address for the present user and makes it pressable only if there is one. `Picture`
 * serves both too, and hides itself when its image can't be loaded. It tells `Slide` of this,
 * which may then need words in its place.
 */
import './promos.css';
import { type ReactNode, useState } from 'react';
import { Api } from '../../api/api';
import { PromoApi } from '../../api/promo_calls';
import { openLink } from '../../kit/layers/open_link';
import { Pressable } from '../../kit/look/button';
import { Card, Column, Row } from '../../kit/look/layout';
import { Text } from '../../kit/look/text';
import { useValue } from '../../kit/look/use_value';
import { spacedBnMoney } from '../../util/money';
import { asFlag, asNum, asRecords, asText, type RecordMap } from '../../util/parse';
import { Carousel, Room } from './carousel';
import { inTurns, OfferSlide } from './offers';
import type { Parts } from './parts';
import { promoLink } from './promo_link';

/** The turning slides at the top. */
export function Slides(props: { parts: Parts; inSight: boolean }) {
  const { promos, offers, exams } = props.parts;
  // Keeps the room only while neither promotions nor exams are known. Once the exams stand below,
  // slides without content give their room up.
  if (promos === undefined && exams === undefined) return <Room />;
  const heroes = asRecords(promos?.heroes).map((promo) => (
    <Linked key={promo.id} promo={promo}>
      <Slide promo={promo} />
    </Linked>
  ));
  // The prefix keeps keys apart: a promotion and a course may both have the id 5.
  const courses = (offers ?? []).map((course) => (
    <OfferSlide key={`course ${course.id}`} course={course} />
  ));
  // Three promotions and one course give promotion, course, promotion, promotion.
  const slides = inTurns(heroes, courses);
  return slides.length > 0 && <Carousel slides={slides} inSight={props.inSight} />;
}

/** Up to three products, each with the link to where it is sold. */
export function Products({ promos }: Pick<Parts, 'promos'>) {
  // Counted before links are looked at, so a product without a usable link still takes one of the
  // three places.
  const products = asRecords(promos?.products).slice(0, 3);
  if (products.length === 0) return null;
  return (
    <div className="dashboard-strip">
      <div className="promo-products">
        {products.map((promo) => (
          <Linked key={promo.id} promo={promo}>
            <Product promo={promo} />
          </Linked>
        ))}
      </div>
    </div>
  );
}

/**
 * Makes a promotion pressable if `promoLink` finds an address for it. Otherwise the same content
 * stands in a plain block that doesn't react to taps.
 */
function Linked({ promo, children }: { promo: RecordMap; children: ReactNode }) {
  const link = promoLink(promo, useValue(Api.user));
  if (!link) return <div>{children}</div>;
  const open = () => {
    // Not awaited, so a slow line doesn't hold up the link.
    void PromoApi.promoSeen(promo.id, { click: true });
    openLink(link);
  };
  return (
    <Pressable onPress={open} radius={14}>
      {children}
    </Pressable>
  );
}

/**
 * Draws one promotion as a slide, with a caption only if there is a title, text or label.
 */
function Slide({ promo }: { promo: RecordMap }) {
  const [lost, setLost] = useState(false);
  // While the picture may still come, a missing title stays false and the picture can stand alone.
  // After it is lost the fallback gives the slide something to show.
  const title = asText(promo.title).trim() || (lost && 'Kelvano');
  const body = asText(promo.body).trim();
  const label = asText(promo.link_label).trim();
  return (
    <div className="promo-slide">
      <Picture promo={promo} onLost={() => setLost(true)} />
      {(title || body || label) && (
        <div>
          <Text size={17} weight={700} lines={1} height={1.45}>
            {title}
          </Text>
          <Row gap={10}>
            <Text size={13} lines={1}>
              {body}
            </Text>
            {label && <b>{label}</b>}
          </Row>
        </div>
      )}
    </div>
  );
}

/**
 * Draws a product card whose lines depend on what is known. Without a body the title may take two
 * lines instead of one. Prices are compared with null, so a price of 0 would still be drawn.
 */
function Product({ promo }: { promo: RecordMap }) {
  const price = asNum(promo.price);
  const oldPrice = asNum(promo.old_price);
  const body = asText(promo.body).trim();
  const label = asText(promo.link_label).trim();
  return (
    <Card padding={8} height="100%">
      <Row gap={12}>
        <Picture promo={promo} />
        <Column grow gap={4}>
          <Text size={14} weight={600} lines={body ? 1 : 2} height={1.4}>
            {asText(promo.title)}
          </Text>
          {body && (
            <Text note lines={1}>
              {body}
            </Text>
          )}
          <Row gap={8} align="baseline" wrap>
            {price !== null && (
              <Text weight={700} color="primary">
                {spacedBnMoney(price)}
              </Text>
            )}
            {oldPrice !== null && (
              <Text note strike>
                {spacedBnMoney(oldPrice)}
              </Text>
            )}
            {label && <b>{label}</b>}
          </Row>
        </Column>
      </Row>
    </Card>
  );
}

/**
 * Draws the image of a promotion that has one. After a failed load it stays away until the
 * component is mounted anew. The alternative text is empty where there is a title, since the title
 * is drawn as text beside it.
 */
function Picture({ promo, onLost }: { promo: RecordMap; onLost?: () => void }) {
  const [lost, setLost] = useState(false);
  if (lost || !asFlag(promo.has_image)) return null;
  return (
    <img
      alt={asText(promo.title) ? '' : 'বিজ্ঞাপন'}
      src={Api.I.promoImageUrl(promo.id, asText(promo.version))}
      loading="lazy"
      onError={() => {
        // Two states are set: this one removes the broken image, and the callback lets `Slide` put
        // a title there. `Product` passes no callback, as its title is drawn anyway.
        setLost(true);
        onLost?.();
      }}
    />
  );
}
