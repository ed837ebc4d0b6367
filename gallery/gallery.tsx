/*
 * Lays out the one long page on which the kit's pieces are stacked as sections, most of them
 * imported and three defined here: texts, buttons and layers. The sections take no props, so each
 * keeps its own state and can be moved or removed alone. Those that open something get the page
 * from `usePage`, wait for the promise it gives back and show the outcome in a snack, which makes
 * the result of a press visible without any backend.
 */
import { Bell, Moon, Send, Trash2 } from 'lucide-react';
import { useState } from 'react';
import { TextField } from '../src/kit/fields/text_field';
import { confirm } from '../src/kit/layers/dialog';
import { chooseFrom } from '../src/kit/layers/menu';
import { showSnack } from '../src/kit/layers/messenger';
import { Button, IconButton, Spinner } from '../src/kit/look/button';
import { Figure, Figures } from '../src/kit/look/figure';
import { Column, Divider, ResponsiveCenter, Row } from '../src/kit/look/layout';
import { CardTitle, PressableCard } from '../src/kit/look/pressable_card';
import { Text } from '../src/kit/look/text';
import { ThemeController } from '../src/kit/look/theme';
import { Page } from '../src/kit/page/page';
import { usePage } from '../src/kit/page/page_context';
import { bn } from '../src/util/digits';
import { Charts } from './charts';
import { Choices } from './choices';
import { Console } from './console';
import { DeskPieces } from './desk_pieces';
import { Documents } from './documents';
import { ExamCards } from './exam_cards';
import { Fields } from './fields';
import { Helpers } from './helpers';
import { Ink } from './ink';
import { Lists } from './lists';
import { LongForms } from './long_form';
import { MarkedPages } from './marked_pages';
import { Failures, Pages } from './pages';
import { Pickers } from './pickers';
import { Pictures } from './pictures';
import { Plans } from './plans';
import { Presses } from './presses';
import { Questions } from './questions';
import { Section } from './section';
import { StudentIds } from './student_ids';
import { Writing } from './writing';

/**
 * Pulling the page reloads nothing: `onPull` returns a promise that resolves after 800 ms, long
 * enough to see the page's waiting state. The theme button in the header works on the shared
 * ThemeController, not on state of this component.
 */
export function Gallery() {
  return (
    <Page
      title="Kit"
      actions={
        <IconButton icon={<Moon />} label="থিম" onPress={() => ThemeController.I.toggle()} />
      }
      onPull={() => new Promise((done) => setTimeout(done, 800))}
    >
      <ResponsiveCenter maxWidth={760} padding={16}>
        <Column gap={16}>
          <Texts />
          <Buttons />
          <Presses />
          <Layers />
          <Pages />
          <Failures />
          <Lists />
          <Fields />
          <LongForms />
          <Pickers />
          <Choices />
          <Charts />
          <Helpers />
          <Pictures />
          <Questions />
          <Writing />
          <Documents />
          <StudentIds />
          <ExamCards />
          <Ink />
          <Console />
          <DeskPieces />
          <Plans />
          <MarkedPages />
        </Column>
      </ResponsiveCenter>
    </Page>
  );
}

/**
 * The samples are chosen for their edge cases: two spaces in a row, small conjuncts, and a
 * sentence too long for the single line it is allowed. The double space sits in a string literal,
 * where a formatter will not touch it. Some figures pass a number through `bn`, others bring a
 * finished string with its own sign or unit, and only the last one of the first group can be
 * pressed.
 */
function Texts() {
  return (
    <Section title="Text">
      <Text heading={1}>বাংলাদেশ ব্যাংক সহকারী পরিচালক প্রস্তুতি</Text>
      <Text heading={2}>চলমান পরীক্ষা</Text>
      <Text heading={3}>মডেল টেস্ট ০৮</Text>
      <Text>{'দুই  ঘর ফাঁকা থাকে।'} ক্ষুদ্র যুক্তাক্ষর: ক্ষ্ম, ন্ত্র, স্থ্য, ঙ্ক্ষ।</Text>
      <Text color="muted" lines={1}>
        একটি লম্বা লাইন যা এক লাইনের বেশি হলে শেষে তিন ফোঁটা দিয়ে কেটে যায়, কখনো পর্দার বাইরে যায় না।
      </Text>
      <Text mono size={18}>
        01:23:45 ৮৭.৫
      </Text>
      <Divider />
      <Figures>
        <Figure label="দেখা শেষ" value={bn(12)} icon={Bell} color="teal" />
        <Figure label="বাকি" value={bn(3)} icon={Moon} color="orange" />
        <Figure label="মোট আয়" value="৳১২,০৪,৫০০" />
        <Figure label="বার্তা" value={bn(1)} onPress={() => showSnack('বার্তা')} />
      </Figures>
      <Figures plain>
        <Figure size="small" label="মোট প্রশ্ন" value={bn(100)} />
        <Figure size="small" label="সময়" value="৬০ মিনিট" />
      </Figures>
    </Section>
  );
}

function Buttons() {
  // Both wide buttons return this promise from their press handler, so a press lasts 1.5 seconds
  // as far as the button can tell. A handler that returned nothing would give it no work to wait
  // for.
  const wait = () => new Promise((done) => setTimeout(done, 1500));
  // The card at the end has a press handler of its own and two icon buttons inside with theirs.
  // Each of the three shows a different word, so the snack tells which handler ran: a press on the
  // bell should give 'ঘণ্টা' and not the card's 'সারি'.
  return (
    <Section title="Buttons">
      <Button onPress={wait}>জমা দিন</Button>
      <Button kind="outlined" onPress={wait}>
        পরে করব
      </Button>
      <Row gap={8} wrap>
        <Button kind="brand" fit small>
          কিনুন
        </Button>
        <Button kind="gold" fit small>
          প্রিভিউ বন্ধ
        </Button>
        <Button kind="danger" fit small>
          মুছুন
        </Button>
        <Button fit small disabled>
          বন্ধ
        </Button>
        <Button kind="text">বাতিল</Button>
        <Spinner size={22} color="primary" />
      </Row>
      <PressableCard onPress={() => showSnack('সারি')} padding={12} border="hairline" radius={10}>
        <Row gap={8}>
          <Text grow>
            <CardTitle>একটা সারি, ভেতরে নিজের বোতাম</CardTitle>
          </Text>
          <IconButton icon={<Bell />} label="নোটিফিকেশন" onPress={() => showSnack('ঘণ্টা')} />
          <IconButton icon={<Send />} label="গোল বোতাম" onPress={() => showSnack('গেল')} filled />
        </Row>
      </PressableCard>
    </Section>
  );
}

/**
 * The handlers here discard their promises with `void` inside a block body, so each button gets
 * undefined back and not a promise that stays pending for as long as the layer is open.
 */
function Layers() {
  const page = usePage();
  return (
    <Section title="Dialogs, sheets, menus, messages">
      <Row gap={8} wrap>
        <Button
          fit
          small
          onPress={() => {
            // Nothing is deleted. A truthy answer shows 'মোছা হলো', anything else 'থাকল'.
            void confirm(page, {
              title: 'মুছে ফেলবেন?',
              text: 'ফেরত আনা যাবে না।',
              yes: 'মুছুন',
              danger: true,
            }).then((yes) => showSnack(yes ? 'মোছা হলো' : 'থাকল'));
          }}
        >
          ডায়ালগ
        </Button>
        <Button
          fit
          small
          onPress={() => {
            // The sheet's `close` is handed over as `onSend`, so the typed note travels from
            // NoteSheet through `close` into this promise. An empty note, or a close without a
            // value, shows no snack.
            void page
              .sheet<string>((close) => <NoteSheet onSend={close} />)
              .then((note) => {
                if (note) showSnack(note);
              });
          }}
        >
          শিট
        </Button>
        <Button
          fit
          small
          onPress={(anchor) => {
            // `anchor` comes from the button that was pressed and tells the menu where it belongs.
            // The promise gives the `value` of the choice, not its label: the second entry shows
            // 'b'. String() turns a result that is not a string into text as well.
            void chooseFrom(page, anchor, [
              { value: 'a', label: 'প্রথম' },
              { value: 'b', label: 'দ্বিতীয়' },
              { value: 'c', label: 'মুছুন', icon: <Trash2 size={20} />, color: 'error' },
            ]).then((value) => showSnack(String(value)));
          }}
        >
          মেনু
        </Button>
        <Button fit small onPress={() => showSnack('বার্তা')}>
          বার্তা
        </Button>
      </Row>
    </Section>
  );
}

/**
 * Thirty lines come before the field, so the sheet is tested with content taller than most screens
 * and with an input at its far end. It does not know that it is in a sheet: it only reports the
 * note, and the caller decides that this closes it. The note is local state and goes when the
 * sheet is unmounted.
 */
function NoteSheet({ onSend }: { onSend: (note: string) => void }) {
  const [note, setNote] = useState('');
  return (
    <Column gap={12} padding={16}>
      <Text heading={2}>শিট</Text>
      {Array.from({ length: 30 }, (_, at) => (
        <Text key={String(at)}>লাইন {bn(at + 1)}</Text>
      ))}
      <TextField label="কী হয়েছে?" value={note} onChange={setNote} />
      <Button onPress={() => onSend(note)}>পাঠান</Button>
    </Column>
  );
}
