import './promos.css';
import { type ReactNode, useState } from 'react';
import { Api } from '../../api/api';
import { Pressable } from '../../kit/button';
import { Card, Column, Row } from '../../kit/layout';
import { Text } from '../../kit/text';
import { useValue } from '../../kit/use_value';
import { bn } from '../../util/digits';
import { asFlag, asInt, asList, asMap, asNum, asText, type JsonMap } from '../../util/parse';
import { Carousel, Room } from './carousel';
import type { Parts } from './parts';
import { openPromo, promoLink } from './promo_link';

const promosOf = (list: unknown): JsonMap[] =>
  asList(list)
    .map(asMap)
    .filter(({ id }) => asInt(id) !== null);

/** The turning slides at the top. */
export function Slides({ parts, inSight }: { parts: Parts; inSight: boolean }) {
  const { promos, exams } = parts;
  if (promos === undefined && exams === undefined) return <Room />;
  const slides = promosOf(promos?.heroes).map((promo) => (
    <Linked key={asText(promo.id)} promo={promo}>
      <Slide promo={promo} />
    </Linked>
  ));
  return slides.length > 0 && <Carousel slides={slides} inSight={inSight} />;
}

/** Things for sale elsewhere. */
export function Products({ promos }: Pick<Parts, 'promos'>) {
  const products = promosOf(promos?.products).slice(0, 3);
  if (products.length === 0) return null;
  return (
    <div className="promo-products">
      {products.map((promo) => (
        <Linked key={asText(promo.id)} promo={promo}>
          <Product promo={promo} />
        </Linked>
      ))}
    </div>
  );
}

function Linked({ promo, children }: { promo: JsonMap; children: ReactNode }) {
  const link = promoLink(promo, useValue(Api.user));
  if (!link) return <div>{children}</div>;
  return (
    <Pressable label={nameOf(promo)} onPress={() => openPromo(promo)} radius={14}>
      {children}
    </Pressable>
  );
}

const nameOf = ({ title, link_label }: JsonMap) => asText(title) || asText(link_label) || 'দেখুন';

function Picture({ promo, className }: { promo: JsonMap; className?: string }) {
  const [lost, setLost] = useState(!asFlag(promo.has_image));
  if (lost) return null;
  const src = Api.I.promoImageUrl(asInt(promo.id) ?? 0, asText(promo.version));
  return <img className={className} alt="" src={src} loading="lazy" onError={() => setLost(true)} />;
}

function Slide({ promo }: { promo: JsonMap }) {
  const [title, body] = [asText(promo.title).trim(), asText(promo.body).trim()];
  return (
    <div className="promo-slide">
      <Picture promo={promo} />
      {(title || body) && (
        <div>
          <Text size={17} weight={700} color="white" lines={1} height={1.45}>
            {title}
          </Text>
          <Text size={13} color="white" lines={1}>
            {body}
          </Text>
        </div>
      )}
    </div>
  );
}

function Product({ promo }: { promo: JsonMap }) {
  const price = asNum(promo.price);
  const oldPrice = asNum(promo.old_price);
  return (
    <Card padding={8} height="100%">
      <Row gap={12}>
        <Picture promo={promo} className="promo-picture" />
        <Column grow gap={4}>
          <Text size={14} weight={600} lines={2} height={1.4}>
            {asText(promo.title)}
          </Text>
          <Row gap={8} align="baseline">
            {price !== null && (
              <Text weight={700} color="primary" mono>
                {`৳ ${bn(price)}`}
              </Text>
            )}
            {oldPrice !== null && (
              <Text size={12.5} color="muted" strike>
                {`৳ ${bn(oldPrice)}`}
              </Text>
            )}
          </Row>
        </Column>
      </Row>
    </Card>
  );
}
