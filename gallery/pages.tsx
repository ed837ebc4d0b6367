/*
 * Pushes, replaces and closes numbered pages, with dialogs, a menu and a back guard standing over
 * them. Pages opens the first one and shows the value that it was closed with. From there a
 * Numbered page can open the next, and hands itself along so that the upper page can close the
 * lower one. Shell starts a second navigator inside one page, so that a push lands either in that
 * inner stack or, through rootNavigator, over the whole. Failures feeds errors into a dialog, a
 * message and a press handler.
 */
import { MoreVertical } from 'lucide-react';
import { type ReactNode, useState } from 'react';
import { Switch } from '../src/kit/fields/switch';
import { TextField } from '../src/kit/fields/text_field';
import { confirm, Dialog } from '../src/kit/layers/dialog';
import { MenuButton } from '../src/kit/layers/menu';
import { showSnack } from '../src/kit/layers/messenger';
import { Button } from '../src/kit/look/button';
import { Column, ResponsiveCenter, Row } from '../src/kit/look/layout';
import { Text } from '../src/kit/look/text';
import { type PageRoute, rootNavigator } from '../src/kit/page/navigator';
import { InnerNavigator, useInnerNavigator } from '../src/kit/page/navigator_view';
import { Page } from '../src/kit/page/page';
import { useBackGuard, usePage } from '../src/kit/page/page_context';
import { Section } from './section';

/** Pages over pages, and what stands over them. */
export function Pages() {
  const page = usePage();
  const [answer, setAnswer] = useState('');
  // Waits for as long as the pushed page is open, since push resolves with the value given to
  // close. Closing page 1 by its last button shows "পাতা 1 থেকে"; a page closed without a value
  // falls back to "কিছু না".
  const open = async () => {
    const result = await page.push<string>(<Numbered number={1} />);
    setAnswer(result ?? 'কিছু না');
  };
  return (
    <Section title="Pages">
      <Row gap={12} wrap>
        <Button fit small onPress={() => void open()}>
          পাতা খুলুন
        </Button>
        <Button fit small onPress={() => void page.push(<Shell />)}>
          পাতার ভেতরে পাতা
        </Button>
        <Text color="muted">ফেরত এল: {answer}</Text>
      </Row>
    </Section>
  );
}

/** What fails stays by itself, and is reported. */
export function Failures() {
  const page = usePage();
  // Throws when the dialog's content is built, not when the button is pressed. The message beside
  // it fails later still, as React cannot render a plain object, and the last button hands its
  // rejected promise back to Button instead of voiding it.
  const broken = () => {
    throw new Error('Broken dialog');
  };
  return (
    <Section title="Failures">
      <Row gap={8} wrap>
        <Button fit small onPress={() => void page.dialog(broken)}>
          ভাঙা ডায়ালগ
        </Button>
        <Button fit small onPress={() => void showSnack({} as ReactNode)}>
          ভাঙা বার্তা
        </Button>
        <Button fit small onPress={() => Promise.reject(new Error('Failed press'))}>
          ব্যর্থ কাজ
        </Button>
      </Row>
    </Section>
  );
}

/** Pages open beside what stays, as in a wide window, or over all of it. */
function Shell() {
  // Starts at 21 so that the title tells the stacks apart: pushes inside go on to 22 and 23, while
  // the side button opens a 1 on the root navigator.
  const inner = useInnerNavigator(<Numbered number={21} />);
  return (
    <Row align="stretch" height="100%">
      <Column width={110} padding={8}>
        <Button small onPress={() => void rootNavigator.push(<Numbered number={1} />)}>
          সবার ওপরে
        </Button>
      </Column>
      <InnerNavigator navigator={inner} />
    </Row>
  );
}

function Numbered({ number, under }: { number: number; under?: PageRoute }) {
  const page = usePage();
  const [note, setNote] = useState('');
  const [guarded, setGuarded] = useState(false);

  // The guard has to answer at once, but the question is answered later. So it returns true to
  // hold the page, and closes it from the promise if the answer is yes. With the switch off it
  // returns false and going back is not held up.
  useBackGuard(() => {
    if (!guarded) return false;
    void confirm(page, { title: 'বেরিয়ে যাবেন?', yes: 'হ্যাঁ' }).then((yes) => {
      if (yes) page.close('বেরিয়ে গেছে');
    });
    return true;
  });

  // The buttons act on the page under the dialog as well as on the dialog itself: replace turns
  // page 1 into 11, push puts 2 on top, and close ends just the dialog.
  const overThis = () =>
    page.dialog((close) => (
      <Dialog
        title={`ডায়ালগ ${number}`}
        actions={
          <>
            <Button
              kind="text"
              onPress={() => void page.replace(<Numbered number={number + 10} />)}
            >
              পাতা বদলান
            </Button>
            <Button kind="text" onPress={() => void page.push(<Numbered number={number + 1} />)}>
              ওপরে পাতা
            </Button>
            <Button kind="text" onPress={() => close()}>
              বন্ধ
            </Button>
          </>
        }
      >
        <DialogNote />
      </Dialog>
    ));

  return (
    <Page
      title={`পাতা ${number}`}
      actions={
        <MenuButton
          icon={<MoreVertical />}
          label="মেনু"
          entries={[
            { value: 'এক', label: 'এক' },
            { value: 'দুই', label: 'দুই' },
          ]}
          onChoose={(value) => showSnack(value)}
        />
      }
    >
      <ResponsiveCenter maxWidth={720} padding={16}>
        <Column gap={12}>
          <TextField label="নোট" value={note} onChange={setNote} />
          <Switch label="ফেরার আগে জিজ্ঞেস করে" on={guarded} onChange={setGuarded} />
          <Button onPress={() => void page.push(<Numbered number={number + 1} under={page} />)}>
            ওপরে পাতা
          </Button>
          <Button kind="outlined" onPress={() => void overThis()}>
            ডায়ালগ
          </Button>
          {under && (
            <Button kind="outlined" onPress={() => under.close('নিচ থেকে সরানো')}>
              নিচের পাতা সরান
            </Button>
          )}
          <Button kind="outlined" onPress={() => page.close(`পাতা ${number} থেকে`)}>
            ফল নিয়ে বন্ধ
          </Button>
        </Column>
      </ResponsiveCenter>
    </Page>
  );
}

/**
 * The note's state lives in a component of its own inside the dialog, so it starts empty with each
 * new dialog and typing does not touch the page below.
 */
function DialogNote() {
  const [note, setNote] = useState('');
  return <TextField label="ডায়ালগের নোট" value={note} onChange={setNote} />;
}
