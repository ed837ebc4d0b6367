/*
 * Offers the groups of users and the exams as sources for a campaign. Both need the loaded
 * options, for the counts and the exam titles, so a spinner stands in their place during the first
 * load. Groups and exam are separate choices that add up: two groups and one exam become three
 * sources.
 */
import { MultiChips } from '../../../kit/fields/chips';
import { Select } from '../../../kit/fields/select';
import { Spinner } from '../../../kit/look/button';
import { Card, Column } from '../../../kit/look/layout';
import type { Load } from '../../../kit/page/load';
import { bn } from '../../../util/digits';
import { asMap, asRecords, asText, type JsonMap } from '../../../util/parse';
import { asCount } from '../../shared/figures';
import { CardLabel } from '../card_label';
import type { Choices } from './choices';

/**
 * The keys do three things at once: they are the values in `choices.groups`, they look up the
 * counts, and they go to the backend as the names of the sources. Changing one here changes what
 * is sent. Their order is that of the chips.
 */
const GROUPS = {
  all: 'সব ব্যবহারকারী',
  premium: 'প্রিমিয়াম',
  free: 'ফ্রি',
  recent: 'নতুন (৩০ দিন)',
  guests: 'গেস্ট পরীক্ষার্থী',
};

interface Props {
  options: Load<JsonMap>;
  choices: Choices;
  choose: (choices: Partial<Choices>) => void;
}

/** Whom it goes to, by their kind or by an exam that they have sat. */
export function GroupsCard({ options, choices, choose }: Props) {
  // Asked before `busy`, so options that are there stay on the screen while they are loaded again.
  const { value } = options;
  const counts = asMap(value?.counts);
  // The exam list begins with a null entry, as that is the only way here to take back a chosen
  // exam.
  return (
    <Card gap={12}>
      <CardLabel
        title="২. কাকে পাঠাব"
        hint="একাধিক উৎস একসাথে বাছা যায় — সার্ভার সব মিলিয়ে একই নম্বর একবারই রাখে।"
      />
      {value ? (
        <>
          <MultiChips
            label="২. কাকে পাঠাব"
            choices={Object.entries(GROUPS).map(([key, label]) => ({
              value: key,
              label: `${label} · ${bn(asCount(counts[key]))}`,
            }))}
            values={choices.groups}
            onChange={(groups) => choose({ groups })}
          />
          <Select
            label="নির্দিষ্ট পরীক্ষার অংশগ্রহণকারী (ঐচ্ছিক)"
            choices={[
              { value: null, label: '— কেউ না —' },
              ...asRecords(value.exams).map(({ id, title }) => ({
                value: id,
                label: asText(title),
              })),
            ]}
            value={choices.exam}
            onChange={(exam) => choose({ exam })}
          />
        </>
      ) : (
        // Why they don't come stands at the head of the page.
        options.busy && (
          <Column align="center" justify="center" minHeight={120}>
            <Spinner color="primary" />
          </Column>
        )
      )}
    </Card>
  );
}
