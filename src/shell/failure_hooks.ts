import type { ErrorInfo, RootOptions } from 'react-dom/client';
import { Api } from '../api/api';
import { AppTrace } from '../api/app_trace';
import { errorText } from '../util/failure';

const typeName = (error: unknown): string => (error instanceof Error ? error.name : typeof error);

/** Errors that nothing caught are reported, and the client goes on. */
export function listenForFailures(): void {
  const report = (error: unknown) => Api.I.reportOnce(`UncaughtAsync/${typeName(error)}`, error);
  addEventListener('error', (event) => report(event.error ?? event.message));
  addEventListener('unhandledrejection', (event) => report(event.reason));
}

/** What React caught while drawing: a part of a screen failed, and a card stands in its place. */
export const drawingFailures: RootOptions = {
  onCaughtError(error, info) {
    console.error(error);
    AppTrace.crumb(`crash ${errorText(error).split('\n', 1)}`);
    reportDrawing(error, info);
  },
  onUncaughtError(error, info) {
    console.error(error);
    reportDrawing(error, info);
  },
};

function reportDrawing(error: unknown, { componentStack }: ErrorInfo): void {
  const doing = componentStack?.trim().split('\n', 1)[0] ?? null;
  Api.I.reportOnce('ReactError', error, { library: 'react', while: doing });
}
