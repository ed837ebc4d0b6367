import './desk_notice.css';
import { X } from 'lucide-react';
import { IconButton } from '../../kit/look/button';
import { Text } from '../../kit/look/text';

/** What the last change on a desk has come to: it stays until somebody has read it. */
export const DeskNotice = ({ text, onClose }: { text: string; onClose: () => void }) =>
  text && (
    <div className="desk-notice" aria-live="polite">
      <Text size={13} weight={600} color="primary" grow>
        {text}
      </Text>
      <IconButton icon={<X size={18} />} label="বন্ধ করুন" onPress={onClose} />
    </div>
  );
