import type { Subsystem } from '../subsystem';
import { campaignDesk } from './campaign_desk';
import { replyDesk } from './reply_desk';

/** Messages to people outside the client, and their answers. */
export const messages: Subsystem<object> = {
  world: () => ({}),
  // biome-ignore format: one a line
  adminFamilies: [
    campaignDesk,
    replyDesk,
  ],
};
