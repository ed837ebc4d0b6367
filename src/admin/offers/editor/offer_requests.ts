import { OffersDeskApi } from '../../../api/desks/offers_calls';
import { asRecords, type JsonMap } from '../../../util/parse';
import { newRow, SureRequest } from '../../../util/sure_request';
import { surely } from '../../../util/surely';

const offers = async () => asRecords((await OffersDeskApi.adminOffers()).offers);

/** Makes one offer, however often its answer is lost: a second one would have a list of its own. */
export const offerCreation = () =>
  new SureRequest(
    (body: JsonMap) => OffersDeskApi.adminOfferSave(body, null),
    newRow(offers, ['title', 'gift', 'details', 'goal', 'exam_event_id']),
  );

export const deleteOffer = (id: number) =>
  surely(
    () => OffersDeskApi.adminOfferDelete(id),
    offers,
    (rows) => rows.every((offer) => offer.id !== id),
  );
