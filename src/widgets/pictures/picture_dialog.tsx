/*
 * Opens a dialog with one picture that can be zoomed, or an icon in its place when the picture
 * can't be loaded. The dialog's own `close` is handed down to the button.
 */
import './picture_dialog.css';
import { ImageOff, X } from 'lucide-react';
import { useState } from 'react';
import { IconButton } from '../../kit/look/button';
import { Zoomable } from '../../kit/look/zoomable';
import type { PageRoute } from '../../kit/page/navigator';

/** Shows a picture whole, as large as the screen allows; fingers make it larger. */
export const openPicture = (page: PageRoute, url: string, label: string): Promise<unknown> =>
  page.dialog<void>((close) => <Picture url={url} label={label} onClose={close} />, { label });

function Picture({ url, label, onClose }: { url: string; label: string; onClose: () => void }) {
  // Nothing sets this back, so there is no second try while the dialog stands. The close button is
  // outside the switch and remains either way.
  const [failed, setFailed] = useState(false);
  return (
    <div className="picture-dialog">
      {failed ? (
        <ImageOff size={48} />
      ) : (
        <Zoomable>
          <img src={url} alt={label} onError={() => setFailed(true)} />
        </Zoomable>
      )}
      <div>
        <IconButton icon={<X size={22} />} label="বন্ধ করুন" onPress={() => onClose()} />
      </div>
    </div>
  );
}
