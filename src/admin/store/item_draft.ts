import { asFlag, asId, asText, type JsonMap } from '../../util/parse';
import { readWhole } from '../../util/typed_number';
import { wholeText } from '../shared/figures';

/** What the form holds of an item: the numbers as they are typed. */
export type ItemDraft = ReturnType<typeof draftOf>;

/** A stored item to be changed, or none for a new one. */
export const draftOf = (item: JsonMap = {}) => ({
  type: asText(item.type ?? 'DOCUMENT'),
  title: asText(item.title),
  author: asText(item.author),
  description: asText(item.description),
  fileUrl: asText(item.file_url),
  coverUrl: asText(item.cover_url),
  price: wholeText(item.price ?? 0),
  stock: wholeText(item.stock),
  isFree: asFlag(item.is_free),
  isActive: item.is_active !== false,
  linkedId: asId(item.linked_item_id),
  trackId: asId(item.exam_track_id),
});

/** The request that saves an item. Fields that are hidden for this kind of item are sent as they were. */
export const itemBody = (typed: ItemDraft): JsonMap => ({
  type: typed.type,
  title: typed.title.trim(),
  author: typed.author.trim(),
  description: typed.description.trim(),
  file_url: typed.fileUrl.trim(),
  cover_url: typed.coverUrl.trim(),
  is_free: typed.isFree,
  price: readWhole(typed.price, 0),
  // Left out when it is empty, or can't be read, which happens only while its field is hidden.
  stock: readWhole(typed.stock, undefined) ?? undefined,
  is_active: typed.isActive,
  linked_item_id: typed.linkedId,
  exam_track_id: typed.trackId,
});
