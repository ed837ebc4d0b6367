/*
 * Asks, for each part of a marked script, which teacher should examine it a second time. The
 * choice starts from the proposed teachers, changes with each select, and is reduced on each
 * render to the parts that really go out. Nothing is sent from here: the button hands the result
 * to close, and the opener does the rest.
 */
import { useState } from 'react';
import { Select } from '../../../kit/fields/select';
import { SheetHead } from '../../../kit/layers/sheet_head';
import { Button } from '../../../kit/look/button';
import { Column } from '../../../kit/look/layout';
import { Text } from '../../../kit/look/text';
import { asText, type RecordMap } from '../../../util/parse';
import type { PartToRecheck } from './script_choices';

interface Props {
  title: string;
  /**
   * In each part, startId is the teacher chosen at the start, and firstId only marks the first
   * examiner's name in the list.
   */
  parts: readonly PartToRecheck[];
  teachers: readonly RecordMap[];
  /**
   * Gets teacher ids by part key. Parts that aren't to be sent are missing, and the button is
   * disabled while none is left, so the object it passes isn't empty.
   */
  close: (examiners: Record<string, number>) => void;
}

/** Chooses a second examiner for a marked script, or for parts of it. */
export function RecheckSheet({ title, parts, teachers, close }: Props) {
  // Filled from the proposals on the first render only, so later props don't overwrite what the
  // admin has picked.
  const [chosen, setChosen] = useState<Record<string, number | null>>(() =>
    Object.fromEntries(parts.map(({ key, startId }) => [key, startId])),
  );
  // null stands for "don't send": { general: null, subjective: 3 } becomes { subjective: 3 }. The
  // type guard is needed because filter alone would leave null in the type that close refuses.
  const examiners = Object.fromEntries(
    Object.entries(chosen).filter((entry): entry is [string, number] => entry[1] !== null),
  );
  return (
    <>
      <SheetHead title={title} />
      <Column gap={14} padding={[0, 16, 20, 16]}>
        <Text note>
          ২য় পরীক্ষক ১ম জনের নম্বর আর দাগ দেখে "অনুমোদন" দেবেন বা নম্বর বদলাবেন — তাঁর নম্বরই চূড়ান্ত। দেখা না হওয়া
          পর্যন্ত এই খাতার নতুন ফল বেরোবে না।
        </Text>
        {parts.map(({ key, label, firstId }) => (
          <Select
            key={key}
            label={label}
            choices={[
              { value: null, label: 'পাঠাবেন না' },
              ...teachers.map(({ id, name }) => ({
                value: id,
                label: asText(name) + (id === firstId ? ' (১ম পরীক্ষক)' : ''),
              })),
            ]}
            value={chosen[key] ?? null}
            onChange={(id) => setChosen({ ...chosen, [key]: id })}
            data-key={`recheck-${key}`}
          />
        ))}
        {teachers.length === 0 && (
          <Text note>কোনো শিক্ষক নেই — আগে "শিক্ষক তালিকা"য় শিক্ষক যোগ করুন।</Text>
        )}
        <Button
          disabled={Object.keys(examiners).length === 0}
          onPress={() => close(examiners)}
          data-key="recheck-send"
        >
          ২য় পরীক্ষকের কাছে পাঠান
        </Button>
      </Column>
    </>
  );
}
