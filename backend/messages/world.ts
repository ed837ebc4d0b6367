/*
 * Holds the message part of the world's state, which starts out with three empty lists.
 */
import type { Campaign, NumberFile } from './campaigns/campaigns';
import type { Reply } from './replies';

export interface MessagesWorld {
  campaigns: Campaign[];
  numberFiles: NumberFile[];
  replies: Reply[];
}

export const messagesWorld = (): MessagesWorld => ({
  campaigns: [],
  numberFiles: [],
  replies: [],
});
