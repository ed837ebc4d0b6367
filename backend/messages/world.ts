import type { Campaign, NumberFile } from './campaigns/campaigns';

export interface MessagesWorld {
  campaigns: Campaign[];
  numberFiles: NumberFile[];
}

export const messagesWorld = (): MessagesWorld => ({ campaigns: [], numberFiles: [] });
