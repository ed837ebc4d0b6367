/*
 * Checks that a message from a known WhatsApp number is tied to the newest campaign that reached
 * it and raises that campaign's replied count by one.
 */
import { expect, test } from 'vitest';
import { makeWorld } from '../world';
import { campaignReport } from './campaigns/campaign_reply';
import { addReply } from './replies';

test('who writes back answers the last campaign that reached them on WhatsApp', () => {
  const world = makeWorld();
  const campaign = world.campaigns.at(-1)!;
  const one = campaign.recipients[0]!;
  Object.assign(one, { status: 'sent', way: 'wa', sentAt: world.now(), repliedAt: null });
  const before = Number(campaignReport(world, campaign).replied);
  const reply = addReply(world, { phone: one.mobile, text: 'আসব' });
  expect(reply.original).toContain(one.name);
  expect(campaignReport(world, campaign).replied).toBe(before + 1);
  // No campaign recipient has this number, so there is no original to quote.
  expect(addReply(world, { phone: '01799999999', text: 'কে?' }).original).toBeNull();
});
