/*
 * Edits whether scripts are marked in two parts, either in a card on the page or in a sheet that
 * opens with the switch already on. Both build a form whose draft comes from the record through
 * `readParts` and `draftOf`, and hand it to `Parts`, which draws and saves it. A save checks the
 * draft against the newest record, sends it, and can compare a later record with what was sent.
 * Once parts have been marked, the switch and the marks follow the record and only the teachers
 * follow the draft.
 */
import { List } from 'lucide-react';
import type { ReactNode } from 'react';
import { Switch } from '../../../kit/fields/switch';
import { useLoadedForm, useRecordForm } from '../../../kit/fields/use_record_form';
import { showSnack } from '../../../kit/layers/messenger';
import { SheetHead } from '../../../kit/layers/sheet_head';
import { Button } from '../../../kit/look/button';
import { Card, Column, Divider, Row } from '../../../kit/look/layout';
import { Text } from '../../../kit/look/text';
import type { Load } from '../../../kit/page/load';
import { useDismissal, usePage } from '../../../kit/page/page_context';
import { useUnsaved } from '../../../kit/page/unsaved';
import { Refusal } from '../../../util/failure';
import { asNum, asRecords, asText, type JsonMap } from '../../../util/parse';
import { FailureLine, useDialogWork } from '../../shared/dialogs/dialog_work';
import { hasReceivers } from '../rules/rules';
import type { WrittenSetup } from '../written_setup';
import { PartFields } from './part_fields';
import {
  draftOf,
  hasArrived,
  type PartsDraft,
  readParts,
  sentParts,
  shownMarks,
} from './parts_draft';

const TITLE = 'খাতার দুই অংশ — আলাদা শিক্ষক';

interface CardProps {
  setup: WrittenSetup;
  /**
   * Feeds the form, so the card can be drawn before there is a record.
   */
  load: Load<JsonMap>;
  /** Opens the list of scripts. */
  onScripts: () => void;
}

/** Sets whether each script is checked in two parts by different teachers. All changes are saved together. */
export function WrittenPartsCard({ setup, load, onScripts }: CardProps) {
  const form = useLoadedForm(load, {
    read: setup.read,
    // The default stands in for a record that has not come yet: it gives a draft with empty marks
    // and no teachers.
    draftOf: (record = {}) => draftOf(readParts(record)),
  });
  return (
    <Card gap={12} data-key="written-parts-card">
      <Text heading={2}>{TITLE}</Text>
      <Parts setup={setup} form={form}>
        <Row>
          <Button kind="text" fit icon={<List size={18} />} onPress={onScripts}>
            খাতার তালিকা
          </Button>
        </Row>
      </Parts>
    </Card>
  );
}

interface SheetProps {
  setup: WrittenSetup;
  /**
   * What is known when the sheet opens; the form starts from it instead of waiting for a load.
   */
  record: JsonMap;
  close: () => void;
}

/** `WrittenPartsCard` as a sheet, opened to switch the two parts on. */
export function WrittenPartsSheet({ setup, record, close }: SheetProps) {
  const form = useRecordForm({
    known: record,
    read: setup.read,
    // An unlocked exam starts switched on even if it is stored as off. A locked one keeps its
    // stored state, since the switch can't be changed any more: off and locked stays off.
    draftOf: (record: JsonMap = {}) => {
      const info = readParts(record);
      return { ...draftOf(info), enabled: info.enabled || !info.locked };
    },
  });
  return (
    <>
      <SheetHead title={TITLE} />
      <Column gap={12} padding={[8, 16, 20, 16]} data-key="written-parts-card">
        <Parts setup={setup} form={form} close={close} />
      </Column>
    </>
  );
}

/**
 * The body that the card and the sheet share. The card passes a row with its button as `children`,
 * the sheet passes `close`; the rest is the same.
 */
function Parts(props: {
  setup: WrittenSetup;
  form: ReturnType<typeof useRecordForm<JsonMap, PartsDraft>>;
  /** Closes the sheet; undefined in the card. */
  close?: () => void;
  children?: ReactNode;
}) {
  const { setup, form, close } = props;
  const page = usePage();
  const work = useDialogWork();
  // The switch that the sheet has turned on by itself is not counted as a change here, so an
  // untouched sheet has nothing to lose.
  useUnsaved(form.isChanged);
  // Holds the page or sheet open while a save runs, so that its outcome can still be shown.
  useDismissal({ allowed: !work.busy });
  const { record = {} } = form;
  const info = readParts(record);
  const { enabled, generalMarks } = info;
  // A lock overrides the draft for these two fields. If 40 is stored and 50 was typed before the
  // lock became known, 40 is shown; the chosen teachers stay as they are in the draft.
  const shown = { ...form.draft, ...(info.locked && { enabled, generalMarks }) };
  /** In the sheet the switch is on from the start, which can be saved without any change. */
  const isOffered = close !== undefined && shown.enabled !== enabled;

  // A refusal or failure in `send` ends the run before the message and before `close`, so the
  // sheet stays open with the draft. The check of `page.shown` keeps a save that ends after the
  // user has left from showing a message or closing anything.
  const save = () =>
    work.run(async () => {
      const sent = await form.save(send);
      if (!page.shown) return;
      showSnack(sent.enabled ? 'খাতা এখন দুই অংশে দেখা হবে।' : 'খাতা আগের মতো একজন শিক্ষক পুরোটা দেখবেন।');
      close?.();
    });
  const send = async (draft: PartsDraft, newest: JsonMap = {}) => {
    // The limit comes from the newest record, not from the one on the page. If the full marks have
    // gone from 100 to 50 meanwhile, a general part of 60 is refused here.
    const now = readParts(newest);
    // Sent as the page shows it. Where parts have been marked meanwhile, the backend refuses it with the
    // reason.
    const sent = sentParts({ ...now, locked: info.locked }, draft);
    // Null only when the parts are switched on and the general marks are unreadable, 0 or less, or
    // not below the full marks. Of 100, 40 passes and leaves 60, while 0 and 100 are refused.
    // Switching off needs no marks.
    if (!sent) {
      throw new Refusal(
        `সাধারণ অংশের নম্বর ০-এর বেশি আর ${shownMarks(now.full)}-এর কম লিখুন — বাকিটা বিষয়ভিত্তিক অংশ।`,
      );
    }
    // The request is part of the name, so different choices get different names. The last function
    // gets a record of its own, not the `now` from above, and looks in it for the switch, marks
    // and teachers that were sent.
    await setup.surely(
      `parts ${JSON.stringify(sent)}`,
      () => setup.calls.adminWrittenParts(setup.examId, sent),
      (now) => hasArrived(now, sent),
    );
    // `save` words its message by this, so it tells what was sent even if the draft says something
    // else by then.
    return sent;
  };

  return (
    <>
      <Text note>
        চালু করলে প্রতিটা খাতা দুই অংশে দেখা হয়: সাধারণ অংশ আর বিষয়ভিত্তিক অংশ। দুজন শিক্ষক একই খাতা খুলে নিজের
        অংশের মোট নম্বর দিয়ে অনুমোদন দেন — দুই অংশই অনুমোদন পেলে খাতা দেখা শেষ, মোট = দুই অংশের যোগফল।
      </Text>
      <Switch
        label="খাতা দুই অংশে দেখা হবে"
        on={shown.enabled}
        disabled={info.locked || work.busy}
        onChange={form.set('enabled')}
        data-key="parts-switch"
      />
      {info.locked && (
        <Text note>কিছু খাতার অংশে নম্বর দেওয়া হয়ে গেছে — অংশের নম্বর বা চালু/বন্ধ আর বদলায় না।</Text>
      )}
      {shown.enabled && (
        <PartFields
          info={info}
          draft={shown}
          teachers={asRecords(record.checkers)}
          hasOthers={hasReceivers(record)}
          busy={work.busy}
          onChange={form.form.type}
        />
      )}
      {(form.isChanged || isOffered) && (
        <>
          <FailureLine of={work} form={form} />
          <Row gap={8}>
            <Button fit busy={false} disabled={work.busy} onPress={save} data-key="parts-save">
              {work.busy ? 'সংরক্ষণ হচ্ছে…' : 'সংরক্ষণ করুন'}
            </Button>
            <Button
              kind="text"
              fit
              color="muted"
              disabled={work.busy}
              // By `work.run`, which removes the last failure too.
              onPress={() =>
                work.run(async () => {
                  // Resetting makes `isChanged` false, which removes these buttons in the card. In
                  // the sheet they could stay because of `isOffered`, but there `close` follows.
                  form.form.reset();
                  close?.();
                })
              }
            >
              বাতিল
            </Button>
          </Row>
        </>
      )}
      <Divider />
      <SecondExaminer recheck={info.recheck} />
      {props.children}
    </>
  );
}

/** Explains how a marked script gets a second examiner, which is done in the list of scripts. */
function SecondExaminer({ recheck: { total, pending } }: { recheck: JsonMap }) {
  // Left out until at least one script has been sent. With a total of 3 and no pending number it
  // reports 3 sent and 0 waiting.
  const sent =
    (asNum(total) ?? 0) > 0
      ? `\nএখন পর্যন্ত ${asText(total)} টি খাতা পাঠানো হয়েছে, দেখা বাকি ${asText(pending) || 0}।`
      : '';
  return (
    <Column gap={4}>
      <Text heading={3}>২য় পরীক্ষক</Text>
      <Text note>
        {`দেখা শেষ যে খাতা আবার দেখাতে চান: খাতার তালিকায় সেই খাতার ⋮ → "২য় পরীক্ষকের কাছে পাঠান"। ২য় পরীক্ষক ১ম জনের নম্বর আর দাগ দেখে অনুমোদন দেন বা নম্বর বদলান — তাঁর নম্বরই চূড়ান্ত।${sent}`}
      </Text>
    </Column>
  );
}
