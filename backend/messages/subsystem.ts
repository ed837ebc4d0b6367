import type { Subsystem } from '../subsystem';
import { campaignDesk } from './campaign_desk';
import { addDemoReplies, type Reply } from './replies';
import { replyDesk } from './reply_desk';

interface MessageWorld {
  replies: Reply[];
}

/** Messages to people outside the client, and their answers. */
export const messages: Subsystem<MessageWorld> = {
  world: () => ({ replies: [] }),
  fill: addDemoReplies,
  // biome-ignore format: one a line
  adminFamilies: [
    campaignDesk,
    replyDesk,
  ],
};
