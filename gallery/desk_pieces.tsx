/*
 * Puts the parts that the console's desks share on one sheet, filled with fixed samples. Two of
 * them need something behind them: a load that fails, for the failure part, and a text in state,
 * for the notice that can be closed. A button opens the form dialog, whose saving is only a timer.
 */
import { ListChecks, Lock, Users } from 'lucide-react';
import { useState } from 'react';
import { CardHead } from '../src/admin/shared/card_head';
import { CopyField } from '../src/admin/shared/copy_field';
import { DeskNotice } from '../src/admin/shared/desk_notice';
import { FormDialog } from '../src/admin/shared/dialogs/form_dialog';
import { examShareLink } from '../src/admin/shared/exam_link';
import { LinkBox } from '../src/admin/shared/link_box';
import { PartFailure } from '../src/admin/shared/part_failure';
import { SectionHead } from '../src/admin/shared/section_head';
import { Tag } from '../src/admin/shared/tag';
import { TextField } from '../src/kit/fields/text_field';
import { Button } from '../src/kit/look/button';
import { Card, Row } from '../src/kit/look/layout';
import { Text } from '../src/kit/look/text';
import { useLoad } from '../src/kit/page/load';
import { usePage } from '../src/kit/page/page_context';
import { Refusal } from '../src/util/failure';
import { Section } from './section';

/** What the desks of the console share. */
export function DeskPieces() {
  const page = usePage();
  // Rejects on every call, so loading again ends in the same failure. The text in the `Refusal` is
  // the sample's message.
  const lost = useLoad(() => Promise.reject(new Refusal('তালিকাটা আনা যায়নি।')), []);
  // Closing empties the text and leaves `DeskNotice` in the tree, so the part itself has to deal
  // with an empty text.
  const [notice, setNotice] = useState('নতুন শিক্ষক যোগ হয়েছে।');
  return (
    <Section title="admin/shared">
      <SectionHead icon={ListChecks} title="পরীক্ষার তাক (2/10 তালাবদ্ধ)" />
      <SectionHead ruled icon={Lock} title="অ্যাপের অন্য অংশ">
        <Tag color="teal">খোলা</Tag>
      </SectionHead>
      <Card gap={10}>
        <CardHead icon={Users} color="brand" title="শিক্ষার্থী">
          <Row gap={6}>
            <Tag color="orange">অটো</Tag>
            <Tag color="error" icon={Lock}>
              ব্লক
            </Tag>
          </Row>
        </CardHead>
        <Text note>কার্ডের মাথা, ছোট ট্যাগ আর কপি করার লেখা।</Text>
        <CopyField value="CKATKXJ" label="TrxID" placeholder="—" />
        <LinkBox link={examShareLink(57)} />
      </Card>
      <PartFailure of={lost} />
      <DeskNotice text={notice} onClose={() => setNotice('')} />
      <Row>
        <Button fit small onPress={() => void page.dialog(() => <Renaming />)}>
          কনসোলের ফর্ম
        </Button>
      </Row>
    </Section>
  );
}

function Renaming() {
  // Belongs to the dialog's content, so the field starts empty whenever this is mounted anew.
  // Saving waits 800 ms and does nothing with the name.
  const [name, setName] = useState('');
  return (
    <FormDialog title="নাম বদলান" onSave={() => new Promise((done) => setTimeout(done, 800))}>
      <TextField small label="নাম" value={name} onChange={setName} />
    </FormDialog>
  );
}
