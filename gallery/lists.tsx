/*
 * Plays through the full round of a filtered list: load by kind, show, add in a dialog, load
 * again. `ask` and `store` work on one array in memory with delays in place of a network, and
 * `store` reports its change through `beginChange`, which is how the rest of the kit learns that
 * loaded data is old. Shelf connects the two: its kind decides what is asked for and what kind a
 * new item gets.
 */
import { Plus } from 'lucide-react';
import { useState } from 'react';
import { Segmented } from '../src/kit/fields/segmented';
import { TextField } from '../src/kit/fields/text_field';
import { CancelButton } from '../src/kit/layers/cancel_button';
import { Dialog } from '../src/kit/layers/dialog';
import { showSnack } from '../src/kit/layers/messenger';
import { Button } from '../src/kit/look/button';
import { Empty } from '../src/kit/look/empty';
import { Card, Column, ResponsiveCenter, Row } from '../src/kit/look/layout';
import { Text } from '../src/kit/look/text';
import { Cards } from '../src/kit/page/crash_card';
import { Loaded, useLoad } from '../src/kit/page/load';
import { Page } from '../src/kit/page/page';
import { usePage } from '../src/kit/page/page_context';
import { preloadFormulas } from '../src/question_text/formulas';
import { beginChange } from '../src/util/changes';
import { Refusal } from '../src/util/failure';
import { QuestionBank } from './question_bank';
import { Section } from './section';

/** A list as the backend filters it, with a dialog that adds to it: most pages are this. */
export function Lists() {
  const page = usePage();
  const openBank = async () => {
    // The bank is pushed only once the formulas are ready. The promise goes back to the button, so
    // the wait counts as part of the press.
    await preloadFormulas();
    void page.push(<QuestionBank />);
  };
  return (
    <Section title="Lists and forms">
      <Row gap={8} wrap>
        <Button fit small onPress={() => void page.push(<Frame />)}>
          তালিকার পাতা
        </Button>
        <Button fit small onPress={openBank}>
          বিশ হাজার প্রশ্ন
        </Button>
      </Row>
    </Section>
  );
}

/**
 * `store` pushes into this array and `ask` filters it. It lives as long as the module, so added
 * items are still there when the page is opened again.
 */
const shelf = [
  { kind: 'book', name: 'গীতাঞ্জলি' },
  { kind: 'note', name: 'ব্যাকরণ নোট' },
];

const wait = (milliseconds: number) => new Promise((done) => setTimeout(done, milliseconds));

/** Stands for the backend. Its reply takes its time, the longer one for books. */
async function ask(kind: string) {
  // The unequal delays let replies overtake each other. Ask for books at 0 ms and switch to notes
  // at 200: the notes arrive at 300, the books only at 600, when they are no longer wanted.
  await wait(kind === 'book' ? 600 : 100);
  return shelf.filter((item) => item.kind === kind);
}

/** What every change does that is sent: all that was loaded before is out of date with its end. */
async function store(item: (typeof shelf)[number]) {
  // The change begins before the wait and ends after the push. Ending it earlier would let a
  // reload read the shelf without the new item.
  const ended = beginChange();
  await wait(400);
  shelf.push(item);
  ended();
}

/** A page that holds another one, and something that hovers over both. */
function Frame() {
  return (
    <Page
      title="কনসোল"
      float={
        <Button fit kind="gold">
          সাহায্য
        </Button>
      }
    >
      <ResponsiveCenter maxWidth={900}>
        <Shelf />
      </ResponsiveCenter>
    </Page>
  );
}

function Shelf() {
  const page = usePage();
  const [kind, setKind] = useState('book');
  // `kind` is listed as a dependency because the loader closes over it.
  const items = useLoad(() => ask(kind), [kind]);
  const add = async () => {
    // The dialog gives the name after a save and undefined after a cancel, so a cancel shows no
    // snack.
    const name = await page.dialog<string>((close) => <NewItem kind={kind} close={close} />);
    if (name) showSnack(`${name} যোগ হলো`);
  };
  return (
    <Page
      embedded
      onPull={items.pull}
      float={
        <Button fit icon={<Plus size={20} />} onPress={add}>
          নতুন
        </Button>
      }
    >
      <ResponsiveCenter maxWidth={720} padding={16}>
        <Column gap={12}>
          <Segmented
            label="ধরন"
            segments={[
              { value: 'book', label: 'বই' },
              { value: 'note', label: 'নোট' },
            ]}
            value={kind}
            onChange={items.choosing(kind, setKind)}
          />
          <Loaded of={items}>
            {(list) =>
              list.length ? (
                <Cards gap={12}>
                  {list.map((item) => (
                    <Item key={item.name} item={item} kind={kind} />
                  ))}
                </Cards>
              ) : (
                <Empty>কিছু নেই</Empty>
              )
            }
          </Loaded>
        </Column>
      </ResponsiveCenter>
    </Page>
  );
}

/** On most pages what is drawn would fail like this with the answer to another filter. */
function Item({ item, kind }: { item: (typeof shelf)[number]; kind: string }) {
  // The loaded list and the chosen kind reach this component by separate ways. If books were still
  // drawn once the filter says 'note', this throws during the render, and the mismatch cannot go
  // unnoticed.
  if (item.kind !== kind) throw new Error(`${item.name} is no ${kind}`);
  return (
    <Card>
      <Text>{item.name}</Text>
    </Card>
  );
}

function NewItem({ kind, close }: { kind: string; close: (added?: string) => void }) {
  const [name, setName] = useState('');
  const save = async () => {
    // Refusing before `store` leaves the shelf untouched, and since `close` is not reached, the
    // dialog is not closed from here. Spaces alone count as empty, but an accepted name is stored
    // as typed, not trimmed. The second argument equals the field's `data-key`.
    if (!name.trim()) throw new Refusal('নাম লিখুন।', 'name');
    await store({ kind, name });
    // Closing comes after the store has finished, so the caller's snack never announces an item
    // that is not on the shelf yet.
    close(name);
  };
  return (
    <Dialog
      title="নতুন জিনিস"
      width={460}
      onSubmit={save}
      actions={
        <>
          <CancelButton onPress={() => close()} />
          <Button kind="text" submit>
            যোগ করুন
          </Button>
        </>
      }
    >
      <TextField label="নাম" value={name} onChange={setName} autoFocus data-key="name" />
    </Dialog>
  );
}
