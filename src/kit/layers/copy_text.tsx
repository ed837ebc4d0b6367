import { writeClipboard } from '../../device/clipboard';
import { TextField } from '../fields/text_field';
import { Button } from '../look/button';
import { Column } from '../look/layout';
import { Text } from '../look/text';
import type { PageRoute } from '../page/navigator';
import { Dialog } from './dialog';
import { showSnack } from './messenger';

/**
 * Copies a text and says so; where the platform refuses, shows it to be copied by hand. Answers
 * whether it was copied. A page that is gone by then shows nothing.
 */
export async function copyToClipboard(
  page: PageRoute,
  text: string,
  {
    label = 'লিংক',
    okMessage = 'লিংক কপি হয়েছে',
    quiet = false,
  }: { label?: string; okMessage?: string; quiet?: boolean } = {},
): Promise<boolean> {
  const copied = await writeClipboard(text).then(
    () => true,
    () => false,
  );
  if (!page.shown) return copied;
  if (!copied) await showManualCopy(page, text, label);
  else if (!quiet) showSnack(okMessage, { seconds: 2 });
  return copied;
}

let showing: Promise<void> | null = null;

/** Shows the text to be copied by hand. A double tap opens one dialog. */
export function showManualCopy(page: PageRoute, text: string, label: string): Promise<void> {
  showing ??= askToCopy(page, text, label).finally(() => {
    showing = null;
  });
  return showing;
}

async function askToCopy(page: PageRoute, text: string, label: string): Promise<void> {
  await page.dialog((close) => (
    <Dialog
      title={`${label} — হাতে কপি করুন`}
      actions={
        <Button kind="text" onPress={() => close()}>
          ঠিক আছে
        </Button>
      }
    >
      <Column gap={10}>
        <Text size={12} color="muted">
          ব্রাউজার এই মুহূর্তে ক্লিপবোর্ড ব্যবহার করতে দেয়নি।
        </Text>
        <Text>নিচের লেখাটা বেছে নিয়ে কপি করুন।</Text>
        {/* A field has a cursor and a selection; this one changes nothing and calls no keyboard. */}
        <TextField
          aria-label={label}
          value={text}
          onChange={() => {}}
          lines={[1, 8]}
          inputMode="none"
          selectAll
          autoFocus
          textStyle={{ fontFamily: 'var(--mono)', fontSize: 14 }}
        />
      </Column>
    </Dialog>
  ));
}
