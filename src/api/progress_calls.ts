/*
 * Reads a student's progress, summary and streak; the first must be a list, the others single
 * objects.
 */
import { Api } from './api';
import { get } from './http_client';

/** How far a student has come. */
export const progressCalls = ({ client: { map, list } }: Api) => ({
  progress: () => list(get('/progress')),
  statsSummary: () => map(get('/stats/summary')),
  streak: () => map(get('/streak')),
});

export const ProgressApi = progressCalls(Api.I);
