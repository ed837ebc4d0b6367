import './score_banner.css';
import { TrendingUp, Trophy } from 'lucide-react';
import { useEffect, useRef } from 'react';
import { tone } from '../kit/look/box';
import { Column, ResponsiveCenter, Row } from '../kit/look/layout';
import { Text } from '../kit/look/text';
import { asInt, asText, type JsonMap } from '../util/parse';

/** From this percentage of right answers on, a practice went well. */
const GOOD = 60;

/** What a practice was worth, above its questions. */
export function ScoreBanner({ result }: { result: JsonMap }) {
  const accuracy = asInt(result.accuracy) ?? 0;
  const color = accuracy >= GOOD ? 'green' : 'red';
  const Icon = accuracy >= GOOD ? Trophy : TrendingUp;
  const banner = useRef<HTMLDivElement>(null);
  // Who has just handed in stands at the last question, and wants to know this first.
  useEffect(() => banner.current?.focus(), []);
  return (
    <div ref={banner} className="score-banner" tabIndex={-1} style={tone(color)}>
      <ResponsiveCenter maxWidth={760} padding={[14, 16]}>
        <Row gap={14}>
          <Icon size={32} />
          <Column grow gap={2}>
            <Text heading={2}>
              {`স্কোর ${asText(result.score) || 0} / ${asText(result.total) || 0}`}
            </Text>
            <Text size={14} color={color}>
              {`সঠিকতা ${accuracy}%  •  দুর্বল টপিক আপডেট হয়েছে`}
            </Text>
          </Column>
        </Row>
      </ResponsiveCenter>
    </div>
  );
}
