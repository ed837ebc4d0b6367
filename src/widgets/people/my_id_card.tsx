/*
 * Shows the signed-in user's ID, read from a shared user value, and copies it on a tap. Without an
 * ID it draws nothing and, given a token, asks for the account; the reply is not used here, so the
 * card waits for the shared value to change.
 */
import { Copy } from 'lucide-react';
import { useEffect } from 'react';
import { AccountApi } from '../../api/account_calls';
import { Api } from '../../api/api';
import { copyToClipboard } from '../../kit/layers/copy_text';
import { IconButton } from '../../kit/look/button';
import { Card, Column, Row } from '../../kit/look/layout';
import { Text } from '../../kit/look/text';
import { useValue } from '../../kit/look/use_value';
import { usePage } from '../../kit/page/page_context';
import { asId } from '../../util/parse';

/** The signed-in student's own public ID; takes no room while it isn't known. */
export function MyIdCard({
  hint = 'ফলাফল ও মেধাতালিকায় নামের পাশে এই আইডি দেখেই নিজের সারিটা মিলিয়ে নিন।',
}: {
  hint?: string;
}) {
  const page = usePage();
  const id = asId(useValue(Api.user).id);
  const unknown = id === null;
  // Depends on `unknown` alone, so a failed request is not repeated at every render. The failure
  // is swallowed: the card just stays hidden.
  useEffect(() => {
    if (unknown && Api.I.token !== null) AccountApi.me().catch(() => {});
  }, [unknown]);

  // Must stay below the hooks, since React needs the same ones in each render.
  if (unknown) return null;
  const copy = () =>
    copyToClipboard(page, String(id), {
      label: 'আইডি',
      okMessage: `আপনার আইডি কপি হয়েছে — ${id}`,
    });
  return (
    <Card padding={[10, 8, 10, 16]}>
      <Row gap={8}>
        <Column grow gap={2}>
          <Text>
            {'আপনার আইডি  '}
            <Text inline size={16} weight={700} selectable>
              {id}
            </Text>
          </Text>
          <Text note>{hint}</Text>
        </Column>
        <IconButton icon={<Copy size={20} />} label="আইডি কপি করুন" onPress={copy} />
      </Row>
    </Card>
  );
}
