import './link_box.css';
import { Check, Copy } from 'lucide-react';
import { type ReactNode, useEffect, useState } from 'react';
import { copyToClipboard } from '../../kit/layers/copy_text';
import { IconButton } from '../../kit/look/button';
import { usePage } from '../../kit/page/page_context';

/** A link that is given to people, on one line, with the button that copies it. */
export function LinkBox(props: {
  link: string;
  /** The message once the link is copied. Without it the button shows a tick for a moment. */
  okMessage?: string;
  /** What else can be done with it. */
  children?: ReactNode;
  /** The key of the button that copies the link. */
  'data-key'?: string;
}) {
  const { link, okMessage } = props;
  const page = usePage();
  const [copied, setCopied] = useState(0);
  useEffect(() => {
    if (copied === 0) return;
    const end = setTimeout(() => setCopied(0), 2000);
    return () => clearTimeout(end);
  }, [copied]);
  const copy = async () => {
    const quiet = okMessage === undefined;
    if (await copyToClipboard(page, link, { okMessage, quiet })) setCopied(copied + 1);
  };
  return (
    <div className="link-box">
      <code>{link}</code>
      <IconButton
        icon={copied > 0 ? <Check size={19} /> : <Copy size={19} />}
        label={copied > 0 ? 'কপি হয়েছে' : 'লিংক কপি'}
        color={copied > 0 ? 'green' : undefined}
        onPress={copy}
        data-key={props['data-key']}
      />
      {props.children}
    </div>
  );
}
