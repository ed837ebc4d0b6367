import { Api } from '../api';
import { get } from '../http_client';

/** The console's first page: what waits, and the service's figures. */
export const overviewCalls = ({ client: { map } }: Api) => ({
  adminOverview: () => map(get('/admin/overview')),
});

export const OverviewDeskApi = overviewCalls(Api.I);
