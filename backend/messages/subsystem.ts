import type { Subsystem } from '../subsystem';
import { campaignDesk } from './campaign_desk';
import { addDemoCampaign } from './campaigns/campaigns';
import { sendInTime } from './campaigns/sending';
import { addDemoReplies } from './replies';
import { replyDesk } from './reply_desk';
import { type MessagesWorld, messagesWorld } from './world';

/** Messages to people outside the client, and their answers. */
export const messages: Subsystem<MessagesWorld> = {
  world: messagesWorld,
  fill: (world) => {
    addDemoCampaign(world);
    addDemoReplies(world);
  },
  pass: sendInTime,
  // biome-ignore format: one a line
  adminFamilies: [
    campaignDesk,
    replyDesk,
  ],
};
