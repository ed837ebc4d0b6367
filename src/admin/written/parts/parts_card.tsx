import { List } from 'lucide-react';
import { useState } from 'react';
import { Switch } from '../../../kit/fields/switch';
import { showSnack } from '../../../kit/layers/messenger';
import { SheetHead } from '../../../kit/layers/sheet_head';
import { Button } from '../../../kit/look/button';
import { Card, Column, Divider, Row } from '../../../kit/look/layout';
import { Text } from '../../../kit/look/text';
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

interface Props {
  setup: WrittenSetup;
  record: JsonMap;
  /** In a sheet that somebody has opened to switch the parts on. */
  inSheet?: boolean;
  onSaved?: () => void;
  /** Opens the list of scripts. */
  onScripts?: () => void;
}

const TITLE = 'খাতার দুই অংশ — আলাদা শিক্ষক';

/** Has each script checked in two parts, by a teacher each. What is changed here is saved together. */
export function WrittenPartsCard({ setup, record, inSheet, onSaved, onScripts }: Props) {
  const page = usePage();
  const info = readParts(record);
  const [opened] = useState<Partial<PartsDraft> | null>(() =>
    inSheet && !info.enabled && !info.locked ? { enabled: true } : null,
  );
  // Only what somebody has changed: the rest follows the record, whoever changes that.
  const [draft, setDraft] = useState(opened);
  const work = useDialogWork();
  useUnsaved(draft !== null && draft !== opened);
  useDismissal({ allowed: !work.busy });

  const stored = draftOf(info);
  const { picks, ...rules } = draft ?? {};
  const shown = { ...stored, ...(!info.locked && rules), picks: { ...stored.picks, ...picks } };
  const change = (part: Partial<PartsDraft>) =>
    setDraft({ ...draft, ...part, picks: { ...picks, ...part.picks } });

  const save = () =>
    work.run(async () => {
      const sent = sentParts(info, shown);
      if (!sent) {
        throw new Refusal(
          `সাধারণ অংশের নম্বর ০-এর বেশি আর ${shownMarks(info.full)}-এর কম লিখুন — বাকিটা বিষয়ভিত্তিক অংশ।`,
        );
      }
      await setup.surely(
        `parts ${JSON.stringify(sent)}`,
        () => setup.calls.adminWrittenParts(setup.examId, sent),
        (now) => hasArrived(now, sent),
      );
      setDraft(null);
      if (!page.shown) return;
      showSnack(sent.enabled ? 'খাতা এখন দুই অংশে দেখা হবে।' : 'খাতা আগের মতো একজন শিক্ষক পুরোটা দেখবেন।');
      onSaved?.();
    });

  const content = (
    <>
      <Text note>
        চালু করলে প্রতিটা খাতা দুই অংশে দেখা হয়: সাধারণ অংশ আর বিষয়ভিত্তিক অংশ। দুজন শিক্ষক একই খাতা খুলে নিজের
        অংশের মোট নম্বর দিয়ে অনুমোদন দেন — দুই অংশই অনুমোদন পেলে খাতা দেখা শেষ, মোট = দুই অংশের যোগফল।
      </Text>
      <Switch
        label="খাতা দুই অংশে দেখা হবে"
        on={shown.enabled}
        disabled={info.locked || work.busy}
        onChange={(enabled) => change({ enabled })}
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
          onChange={change}
        />
      )}
      {draft && (
        <>
          <FailureLine of={work} />
          <Row gap={8}>
            <Button fit busy={false} disabled={work.busy} onPress={save} data-key="parts-save">
              {work.busy ? 'সংরক্ষণ হচ্ছে…' : 'সংরক্ষণ করুন'}
            </Button>
            <Button
              kind="text"
              fit
              color="muted"
              disabled={work.busy}
              // It takes what went wrong away, too.
              onPress={() => work.run(async () => setDraft(null))}
            >
              বাতিল
            </Button>
          </Row>
        </>
      )}
      <Divider />
      <SecondExaminer recheck={info.recheck} />
      {onScripts && (
        <Row>
          <Button kind="text" fit icon={<List size={18} />} onPress={onScripts}>
            খাতার তালিকা
          </Button>
        </Row>
      )}
    </>
  );
  return inSheet ? (
    <>
      <SheetHead title={TITLE} />
      <Column gap={12} padding={[8, 16, 20, 16]} data-key="written-parts-card">
        {content}
      </Column>
    </>
  ) : (
    <Card gap={12} data-key="written-parts-card">
      <Text heading={2}>{TITLE}</Text>
      {content}
    </Card>
  );
}

/** How a script that is done gets a second look. The list of scripts sends it there. */
function SecondExaminer({ recheck: { total, pending } }: { recheck: JsonMap }) {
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
