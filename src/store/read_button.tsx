import { BookOpen } from 'lucide-react';
import { openLink } from '../kit/layers/open_link';
import { Button } from '../kit/look/button';
import { asText } from '../util/parse';

/** Opens what somebody may read, outside the client. Without an address there is nothing to tap. */
export function ReadButton({ url }: { url: unknown }) {
  const address = asText(url);
  return (
    <Button
      fit
      small
      icon={<BookOpen size={17} />}
      disabled={address === ''}
      onPress={() => openLink(address)}
    >
      পড়ুন
    </Button>
  );
}
