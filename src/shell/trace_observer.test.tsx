/*
 * Runs the observer on real page changes and checks the breadcrumbs, which must hold names of
 * pages and nothing of their content.
 */
import { expect, test, vi } from 'vitest';
import { AppTrace } from '../api/app_trace';
import { rootNavigator } from '../kit/page/navigator';
import { observe } from '../kit/page/route';
import { resumablePage } from '../resume/resumable';
import { traceObserver } from './trace_observer';

vi.stubGlobal('HTMLElement', class {});

test('breadcrumbs call pages by their names, and tell nothing of what they show', () => {
  // The loader never settles, so the name has to be known without the page's code.
  const Ticket = resumablePage<{ id: number }>('ticket', () => new Promise(() => {}));
  observe(traceObserver);
  void rootNavigator.push('home');
  void rootNavigator.push(<Ticket id={31} />);
  const ticket = rootNavigator.top!;
  void ticket.dialog(() => 'a secret');
  expect(AppTrace.route).toBe('dialog');
  void rootNavigator.push('another');
  rootNavigator.top?.close();
  // Closing the ticket first removes the dialog above it, noted as `remove→ ticket`, then pops the
  // ticket itself.
  ticket.close();
  // Cuts the nine characters that stand before the verb.
  const crumbs = (AppTrace.snapshot().crumbs as string[]).map((crumb) => crumb.slice(9));
  expect(crumbs).toEqual([
    'push page',
    'push ticket',
    'push dialog',
    'push page',
    'pop→ dialog',
    'remove→ ticket',
    'pop→ page',
  ]);
});
