import './copy_field.css';
import { Copy, type LucideIcon } from 'lucide-react';
import { copyToClipboard } from '../../kit/layers/copy_text';
import { Text } from '../../kit/look/text';
import { usePage } from '../../kit/page/page_context';
import { asText } from '../../util/parse';

interface Props {
  /** The value as the backend has sent it. */
  value: unknown;
  /** The name of the value, said once it is copied. */
  label: string;
  icon?: LucideIcon;
  /** Stands there when there is no value. */
  placeholder: string;
  bold?: boolean;
}

/** A name, a number or the like, copied by a tap that a row around it doesn't hear. */
export function CopyField({ value, label, icon: Icon, placeholder, bold }: Props) {
  const page = usePage();
  const text = asText(value).trim();
  if (!text) return <Text note>{placeholder}</Text>;
  return (
    <button
      type="button"
      className="copy-field"
      data-bold={bold || undefined}
      title={`${label} কপি করুন`}
      onClick={(event) => {
        event.stopPropagation();
        void copyToClipboard(page, text, { label, okMessage: `${label} কপি হয়েছে` });
      }}
    >
      {Icon && <Icon size={15} />}
      <span>{text}</span>
      <Copy size={13} />
    </button>
  );
}
