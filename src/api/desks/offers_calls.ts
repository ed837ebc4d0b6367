import type { JsonMap } from '../../util/parse';
import { Api } from '../api';
import { ask, get, post, put, remove } from '../http_client';
import { needList, needMap } from '../shape';

/** Free exams that are offered to people outside. */
export const offersCalls = ({ client: { map, nothing } }: Api) => ({
  adminOffers: () => map(get('/admin/exam-offers')),
  /** Saves an offer; without an id a new one. */
  adminOfferSave: (offer: JsonMap, id: number | null) =>
    map(id === null ? post('/admin/exam-offers', offer) : put(`/admin/exam-offers/${id}`, offer)),
  adminOfferDelete: (id: number) => nothing(remove(`/admin/exam-offers/${id}`)),
  /** Sends one of its two reminders to a number, now. */
  adminOfferTest: (id: number, which: 1 | 2, mobile: string) =>
    map(ask(`/admin/exam-offers/${id}/test`, { which, mobile })),
  adminOfferSignups: (id: number, page: number, search: string) =>
    map(get(`/admin/exam-offers/${id}/signups`, { page, q: search || undefined })),
  /** Everybody who signed up. */
  adminOfferAll: async (id: number): Promise<JsonMap[]> => {
    const { rows } = await map(get(`/admin/exam-offers/${id}/signups`, { all: 1 }));
    return needList(rows ?? [], 'rows').map((row) => needMap(row, 'rows'));
  },
});

export const OffersDeskApi = offersCalls(Api.I);
