/*
 * Shows one photographed page as a card with a heading, and calls `onOpen` when the card is
 * pressed. The image's own load and error events move the state on from "coming", and the state
 * decides between spinner, photo and failure text. A photo without an address goes straight to the
 * failure text.
 */
import './script_photo.css';
import { useState } from 'react';
import { Spinner } from '../../../kit/look/button';
import { Column } from '../../../kit/look/layout';
import { CardTitle, PressableCard } from '../../../kit/look/pressable_card';
import { Text } from '../../../kit/look/text';
import { asNum, asText, type JsonMap } from '../../../util/parse';

interface Props {
  photo: JsonMap;
  label: string;
  onOpen: () => void;
}

/** A photographed page, as wide as its column. */
export function ScriptPhoto({ photo, label, onOpen }: Props) {
  // "failed" takes the image out of the card, so no further event can come from it and the text
  // stays until the card is mounted anew.
  const [state, setState] = useState<'coming' | 'there' | 'failed'>('coming');
  const url = asText(photo.url);
  // Both are needed for a ratio: 1200 and 1600 give "1200 / 1600", while a missing or zero one
  // leaves the box without.
  const [width, height] = [asNum(photo.width), asNum(photo.height)];
  return (
    <PressableCard background="surface" border="hairline" radius={14} padding={12} onPress={onOpen}>
      <Column gap={10}>
        <Text heading={3}>
          <CardTitle>{label}</CardTitle>
        </Text>
        {state === 'failed' || !url ? (
          <Column align="center" justify="center" minHeight={120}>
            <Text color="muted">ছবিটা খোলা গেল না</Text>
          </Column>
        ) : (
          <div
            className="script-photo"
            data-state={state}
            // The photo's room is kept before it is loaded, so that nothing below it moves.
            style={{ aspectRatio: width && height ? `${width} / ${height}` : undefined }}
          >
            <img
              src={url}
              alt=""
              decoding="async"
              onLoad={() => setState('there')}
              onError={() => setState('failed')}
            />
            {state === 'coming' && <Spinner color="primary" />}
          </div>
        )}
      </Column>
    </PressableCard>
  );
}
