/*
 * Builds the requests that list logged failures, 50 to a page and from the first page, and that
 * mark one as resolved or open again.
 */
import { Api } from '../api';
import { get, given, post } from '../http_client';

/** Failures of the client and of the server, by kind. */
export const errorLogsCalls = ({ client: { map, nothing } }: Api) => ({
  // An empty source counts as none and leaves the query.
  adminErrorLogs: (source: string | null, unresolvedOnly: boolean) =>
    map(
      get('/admin/error-logs', {
        source: source || null,
        unresolved: unresolvedOnly ? '1' : null,
        page: 1,
        per_page: 50,
      }),
    ),
  adminResolveError: (id: number, resolved: boolean, note: string | null) =>
    nothing(post(`/admin/error-logs/${id}/resolve`, given({ is_resolved: resolved, note }))),
});

export const ErrorLogsDeskApi = errorLogsCalls(Api.I);
