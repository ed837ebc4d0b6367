/*
 * Draws the offer of a newer client from a raw release record. Whether `onLater` is passed decides
 * both the heading and the extra button, so an optional update differs from a required one by that
 * alone. The update button hands the address to `openLink` and leaves the dialog standing. Notes
 * and the reinstall notice appear only where the record calls for them.
 */
import { Download, Smartphone } from 'lucide-react';
import { Dialog } from '../kit/layers/dialog';
import { openLink } from '../kit/layers/open_link';
import { Button } from '../kit/look/button';
import { Icon } from '../kit/look/icon';
import { Box, Column } from '../kit/look/layout';
import { Text } from '../kit/look/text';
import { asFlag, asText, type JsonMap } from '../util/parse';

/** Tells of a newer client. Without `onLater` there is no other way on than to get it. */
export function UpdateDialog({ release, onLater }: { release: JsonMap; onLater?: () => void }) {
  // Trimmed, so that notes of nothing but blanks bring no empty box with its margin.
  const notes = asText(release.notes).trim();
  // An empty address disables the update button, so `openLink` isn't called without one.
  const url = asText(release.url);
  return (
    <Dialog
      title={
        <Column align="center" gap={10}>
          <Icon of={Smartphone} size={30} color="primary" />
          <Text heading={2} align="center">
            {onLater ? 'নতুন সংস্করণ এসেছে' : 'আপডেট করা আবশ্যক'}
          </Text>
        </Column>
      }
      actions={
        <>
          {onLater && (
            <Button kind="text" onPress={onLater}>
              পরে
            </Button>
          )}
          <Button
            kind="brand"
            fit
            icon={<Download size={18} />}
            disabled={!url}
            onPress={() => openLink(url)}
          >
            এখনই আপডেট করুন
          </Button>
        </>
      }
    >
      <Column>
        <Text weight={700}>সংস্করণ {asText(release.latest_name)}</Text>
        {notes && (
          <Box margin={[8, 0, 0, 0]}>
            <Text size={13.5} height={1.5}>
              {notes}
            </Text>
          </Box>
        )}
        {asFlag(release.requires_reinstall) && <ReinstallNotice />}
      </Column>
    </Dialog>
  );
}

function ReinstallNotice() {
  // The text is a string in braces because plain JSX text would show `\n` as two characters
  // instead of reading it as a line break.
  return (
    <Box margin={[12, 0, 0, 0]} padding={10} background="gold-wash" border="gold-line" radius={8}>
      <Text size={12.5} height={1.5}>
        {
          'এই আপডেটে আগে পুরনো অ্যাপটি মুছে (uninstall) নিতে হবে, তারপর নতুনটি ইনস্টল করুন। ফলাফল, খাতা ও কেনা কোর্স — সবই সার্ভারে সংরক্ষিত, শুধু আবার লগইন করতে হবে।\n\n⚠️ পরীক্ষা চলাকালীন আপডেট করবেন না। চলতি খাতার উত্তর প্রতি ৩০ সেকেন্ডে সার্ভারে জমা হয়, তাই শেষ কয়েকটি উত্তর হারাতে পারে।'
        }
      </Text>
    </Box>
  );
}
