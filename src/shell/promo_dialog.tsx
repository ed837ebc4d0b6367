/*
 * Draws a promotion with its optional image, texts and link, and reports a click on it. The image
 * and the link button share `open`, which sends the report and then follows the link. PromoImage
 * loads the picture and tells the dialog when that fails; the dialog then lays itself out as if
 * the promotion had no image.
 */
import './promo_dialog.css';
import { X } from 'lucide-react';
import { useState } from 'react';
import { Api } from '../api/api';
import { PromoApi } from '../api/promo_calls';
import { openLink } from '../kit/layers/open_link';
import { Button, IconButton, Pressable, Spinner } from '../kit/look/button';
import { Column, Row } from '../kit/look/layout';
import { Text } from '../kit/look/text';
import type { Promo } from './promo';

interface PromoDialogProps {
  promo: Promo;
  /** The image has been loaded ahead and is there at once. */
  warm: boolean;
  onClose: () => void;
}

export function PromoDialog({ promo, warm, onClose }: PromoDialogProps) {
  const { title, body, link } = promo;
  const open = () => {
    // Not awaited, so a slow report can't hold up the link.
    void PromoApi.promoSeen(promo.id, { click: true });
    openLink(link);
  };
  // Set by a failed load and not reset while the dialog stands. Without an image the text gets 56
  // instead of 18 as its top padding.
  const [lost, setLost] = useState(false);
  const image = promo.hasImage && !lost && (
    <PromoImage promo={promo} warm={warm} onLost={() => setLost(true)} />
  );
  return (
    <div className="promo">
      <div className="promo-content">
        {image && link ? (
          <Pressable label={title || promo.linkLabel || 'দেখুন'} onPress={open}>
            {image}
          </Pressable>
        ) : (
          image
        )}
        {(title || body) && (
          <Column padding={[16, image ? 18 : 56, 0, 18]} gap={6}>
            {title && (
              <Text size={16.5} weight={800} height={1.35} heading={2}>
                {title}
              </Text>
            )}
            {body && (
              <Text size={13.5} height={1.6}>
                {body}
              </Text>
            )}
          </Column>
        )}
      </div>
      <Row gap={10} align="stretch" padding={[14, 18, 16, 18]}>
        {link && (
          <Button
            kind="brand"
            onPress={() => {
              // The dialog goes first here, whereas a press on the image runs `open` alone.
              onClose();
              open();
            }}
          >
            {promo.linkLabel || 'দেখুন'}
          </Button>
        )}
        <Button kind="outlined" onPress={onClose}>
          বন্ধ করুন
        </Button>
      </Row>
      <div className="promo-close">
        <IconButton icon={<X size={20} />} label="বন্ধ করুন" color="white" onPress={onClose} />
      </div>
    </div>
  );
}

function PromoImage({
  promo,
  warm,
  onLost,
}: Pick<PromoDialogProps, 'promo' | 'warm'> & { onLost: () => void }) {
  // A warm image shows from the first drawing; otherwise the spinner stands until `onLoad`. The
  // `img` is there all along, only hidden, because it has to load for that event to come.
  const [there, setThere] = useState(warm);
  return (
    <>
      {!there && (
        <div className="promo-coming">
          <Spinner color="primary" />
        </div>
      )}
      <img
        className="promo-image"
        alt=""
        hidden={!there}
        src={Api.I.promoImageUrl(promo.id, promo.version)}
        onLoad={() => setThere(true)}
        onError={onLost}
      />
    </>
  );
}
