import './photo_buttons.css';
import { Camera, Images } from 'lucide-react';
import { Button } from '../../kit/look/button';

/** Two ways to a photo, side by side in a row. */
export function PhotoButtons(props: {
  disabled: boolean;
  small?: boolean;
  onCamera: () => Promise<void>;
  onGallery: () => Promise<void>;
}) {
  const { disabled, small } = props;
  const ways = [
    { key: 'paper-camera', label: 'ছবি তুলুন', icon: <Camera size={18} />, pick: props.onCamera },
    { key: 'paper-gallery', label: 'গ্যালারি', icon: <Images size={18} />, pick: props.onGallery },
  ];
  return ways.map(({ key, label, icon, pick }) => (
    <div key={key} className="photo-way" data-small={small || undefined}>
      {/* Who closes the picker without a photo may never be heard of again: nothing waits for it. */}
      <Button
        kind="outlined"
        icon={icon}
        disabled={disabled}
        onPress={() => void pick()}
        data-key={small ? key : undefined}
      >
        {label}
      </Button>
    </div>
  ));
}
