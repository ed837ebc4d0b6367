import { Api } from '../api';
import { get, post } from '../http_client';

/** What customers write back on WhatsApp. */
export const repliesCalls = ({ client: { map } }: Api) => ({
  adminWhatsappReplies: (filter: string) => map(get('/admin/whatsapp/replies', { filter })),
  /** Marks a reply as handled, or as open again. */
  adminWhatsappReplyHandled: (id: number, handled: boolean) =>
    map(post(`/admin/whatsapp/replies/${id}/handled`, { handled })),
  /** Answers the customer, on WhatsApp. */
  adminWhatsappReplyRespond: (id: number, text: string) =>
    map(post(`/admin/whatsapp/replies/${id}/respond`, { text })),
});

export const RepliesDeskApi = repliesCalls(Api.I);
