import { OffersDeskApi } from '../../../api/desks/offers_calls';
import { asRecords, type JsonMap, type RecordMap } from '../../../util/parse';
import { newRow, SureRequest } from '../../../util/sure_request';
import { surely, surelyDelete } from '../../../util/surely';

const offers = async () => asRecords((await OffersDeskApi.adminOffers()).offers);

/**
 * Saves a form for a new offer. However often an answer is lost, it makes one: a second would have a page
 * and a list of its own. What was corrected meanwhile changes the one that is there.
 */
export function offerCreation(calls = OffersDeskApi) {
  const offers = async () => asRecords((await calls.adminOffers()).offers);
  const creation = new SureRequest((body: JsonMap) => calls.adminOfferSave(body, null), {
    ...newRow<JsonMap>(offers, ['title', 'gift', 'details', 'goal', 'exam_event_id']),
    isSame: () => true,
  });
  let made: RecordMap | undefined;
  return async (body: JsonMap): Promise<JsonMap> => {
    if (!made) {
      const { reply, found } = await creation.send(body);
      if (reply) return reply;
      made = found;
    }
    return calls.adminOfferSave({ ...body, status: made!.status }, made!.id);
  };
}

/** An offer as it is now; none where somebody has deleted it. */
export const storedOffer = async (id: number): Promise<RecordMap | undefined> =>
  (await offers()).find((offer) => offer.id === id);

export const deleteOffer = (id: number) =>
  surely(
    `offer ${id}`,
    () => surelyDelete(() => OffersDeskApi.adminOfferDelete(id)),
    offers,
    (rows) => rows.every((offer) => offer.id !== id),
  );
