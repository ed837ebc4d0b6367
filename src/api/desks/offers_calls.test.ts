import { testCalls } from '../scripted';
import { offersCalls } from './offers_calls';

// biome-ignore format: one call a line
testCalls(offersCalls, [
  ['GET /admin/exam-offers', (api) => api.adminOffers()],
  ['POST /admin/exam-offers {"title":"a"}', (api) => api.adminOfferSave({ title: 'a' }, null)],
  ['PUT /admin/exam-offers/4 {"title":"a"}', (api) => api.adminOfferSave({ title: 'a' }, 4)],
  ['DELETE /admin/exam-offers/4', (api) => api.adminOfferDelete(4), {}, undefined],
  ['POST /admin/exam-offers/4/test {"which":2,"mobile":"017"}', (api) => api.adminOfferTest(4, 2, '017')],
  ['GET /admin/exam-offers/4/signups?page=1', (api) => api.adminOfferSignups(4, 1, '')],
  ['GET /admin/exam-offers/4/signups?page=2&q=a', (api) => api.adminOfferSignups(4, 2, 'a')],
  ['GET /admin/exam-offers/4/signups?all=1', (api) => api.adminOfferAll(4), { rows: [{ name: 'a' }] }, [{ name: 'a' }]],
  ['GET /admin/exam-offers/4/signups?all=1', (api) => api.adminOfferAll(4), {}, []],
  ['GET /admin/exam-offers/4/signups?all=1', (api) => api.adminOfferAll(4), { rows: [7] }, TypeError],
]);
