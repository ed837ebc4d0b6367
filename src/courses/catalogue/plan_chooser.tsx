/*
 * Lets one plan of a package be picked from tiles and shows the details of that plan below them.
 * The pick is kept here as an id and turned into a plan on each render, and that one plan drives
 * both the marked tile and the detail. The detail is keyed by the plan's id, so another pick
 * mounts it afresh.
 */
import { Award } from 'lucide-react';
import { useState } from 'react';
import { Icon } from '../../kit/look/icon';
import { Card, Column, Row } from '../../kit/look/layout';
import { Text } from '../../kit/look/text';
import { bnMoney } from '../../util/money';
import { asInt, asText, type RecordMap } from '../../util/parse';
import type { PlanGroup } from '../../widgets/plans/plan_groups';
import { PlanTiles } from '../../widgets/plans/plan_tiles';
import { planFamily } from '../../widgets/plans/plan_titles';
import { PlanDetail } from './plan_detail';

/** A package that can still be bought: one of its parts alone, or all of it. */
export function PlanChooser({ group }: { group: PlanGroup<RecordMap> }) {
  const { bundle, parts } = group;
  const [picked, setPicked] = useState<number | null>(null);
  // Nothing picked matches no part, so the whole package is selected at first. An id that is no
  // longer among the parts falls back to it as well.
  const plan = parts.find(({ id }) => id === picked) ?? bundle;
  const family = planFamily(asText(bundle.title));
  // Parts worth 1500 together in a package priced 1200 save 300. Without a parts total the result
  // is zero or less, and the sentence leaves the saving out.
  const saving = (asInt(bundle.parts_total) ?? 0) - (asInt(bundle.price) ?? 0);
  return (
    <Card gap={14} padding={[16, 12]} data-key="plan-chooser">
      <Column gap={4}>
        <Row gap={8} align="start">
          <Icon of={Award} size={24} color="primary" />
          <Text grow heading={2}>
            {family ? `প্ল্যান বেছে নিন — ${family}` : 'প্ল্যান বেছে নিন'}
          </Text>
        </Row>
        <Text note>
          {saving < 1
            ? 'যেকোনো একটা আলাদা নিন, অথবা সব একসাথে।'
            : `যেকোনো একটা আলাদা নিন, অথবা সব একসাথে নিয়ে ${bnMoney(saving)} বাঁচান।`}
        </Text>
      </Column>
      <PlanTiles
        group={group}
        keyPrefix="plan-card"
        selectedId={plan.id}
        onPick={({ id }) => setPicked(id)}
      />
      <PlanDetail key={plan.id} plan={plan} />
    </Card>
  );
}
