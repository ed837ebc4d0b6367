/*
 * Opens two forms that register unsaved input, one on a page and one on a sheet. The page keeps
 * its fields in a draft, takes its submit button from the header and counts its saves; the sheet
 * has one plain state and nothing to submit. In both, `useUnsaved` follows the question text on
 * each render, so emptying the field lifts the flag again.
 */
import { useState } from 'react';
import { Form } from '../src/kit/fields/form';
import { TextField } from '../src/kit/fields/text_field';
import { useDraft } from '../src/kit/fields/use_draft';
import { SheetHead } from '../src/kit/layers/sheet_head';
import { Button } from '../src/kit/look/button';
import { Column, ResponsiveCenter, Row } from '../src/kit/look/layout';
import { Page } from '../src/kit/page/page';
import { usePage } from '../src/kit/page/page_context';
import { useUnsaved } from '../src/kit/page/unsaved';
import { bn } from '../src/util/digits';
import { Section } from './section';

/** Forms that are too long to lose, on a page and on a sheet. */
export function LongForms() {
  const page = usePage();
  return (
    <Section title="Form with ofPage, useDraft, useUnsaved">
      <Row gap={8} wrap>
        <Button fit small onPress={() => void page.push(<QuestionPage />)}>
          লম্বা ফর্ম
        </Button>
        <Button fit small onPress={() => void page.sheet(() => <QuestionSheet />)}>
          শিটে ফর্ম
        </Button>
      </Row>
    </Section>
  );
}

const wait = (milliseconds: number) => new Promise((done) => setTimeout(done, milliseconds));

/** It stays open after a save, for the next question. */
function QuestionPage() {
  const [saved, setSaved] = useState(0);
  const [typed, set, reset] = useDraft(() => ({ stem: '', source: '' }));
  // Only the question counts as something to lose; a source typed alone does not set the flag.
  useUnsaved(typed.stem !== '');
  const save = async () => {
    // `typed` and `saved` are those of the render in which the save began. Whatever is typed
    // during these 800 ms is therefore not in the stem handed to `reset`.
    await wait(800);
    setSaved(saved + 1);
    reset({ stem: typed.stem });
  };
  // The submit button stands in the page's actions, outside the Form, and depends on `ofPage` to
  // reach `save`.
  return (
    <Page
      title="প্রশ্ন যোগ"
      actions={
        <Button submit fit small>
          সেভ
        </Button>
      }
    >
      <ResponsiveCenter maxWidth={760} padding={16}>
        <Form ofPage onSubmit={save}>
          <TextField
            label="প্রশ্ন"
            helper={`${bn(saved)} টি সেভ হয়েছে`}
            value={typed.stem}
            onChange={set('stem')}
          />
          <TextField label="উৎস" value={typed.source} onChange={set('source')} />
        </Form>
      </ResponsiveCenter>
    </Page>
  );
}

function QuestionSheet() {
  const [stem, setStem] = useState('');
  // Passes its own warning text, where the page above relies on the default.
  useUnsaved(stem !== '', { text: 'প্রশ্নটি এখনো সেভ হয়নি।' });
  return (
    <Column gap={12}>
      <SheetHead title="প্রশ্ন যোগ" />
      <Column padding={[0, 16, 16, 16]}>
        <TextField label="প্রশ্ন" value={stem} onChange={setStem} />
      </Column>
    </Column>
  );
}
