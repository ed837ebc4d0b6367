/*
 * Checks which addresses `openOutside` hands to a stubbed `window.open`, and what it answers when
 * no window comes back.
 */
import { expect, test, vi } from 'vitest';
import { openOutside } from './links';

/**
 * The opener starts out set, so finding null later proves that `openOutside` cleared it.
 */
const open = vi.fn((_url: string): { opener: unknown } | null => ({ opener: 'client' }));
vi.stubGlobal('window', { open });

test.each([
  'https://example.com/a?b=1',
  'tel:01000000000',
  'mailto:a@example.com',
  'whatsapp://send?phone=88',
  'tg://resolve?domain=a',
])('%s opens, without a way back to the client', (url) => {
  expect(openOutside(url)).toBe(true);
  expect(open.mock.lastCall?.[0]).toBe(url);
  expect(open.mock.results.at(-1)?.value.opener).toBeNull();
});

// Parsing drops the space and the line break and lowers the case, so the second is plain
// `javascript:`; the last three don't parse.
test.each([
  'javascript:alert(1)',
  ' JaVa\nscript:alert(1)',
  'data:text/html,x',
  'vbscript:x',
  'blob:https://example.com/1',
  'file:///etc/hosts',
  'content://media/1',
  'intent://x#Intent;end',
  'com.example.app:open',
  '/account',
  'example.com',
  '',
])('%j is refused', (url) => {
  open.mockClear();
  expect(openOutside(url)).toBe(false);
  expect(open).not.toHaveBeenCalled();
});

test('a blocked window counts as not opened', () => {
  open.mockReturnValueOnce(null);
  expect(openOutside('https://example.com')).toBe(false);
});
