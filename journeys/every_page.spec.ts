/*
 * Opens the pages of PAGES in stacks, person by person and at two widths, then takes each stack
 * down from the top. Each page is searched in the browser while it is the one in front. What the
 * search finds goes into the same array as the page's own errors, and the test compares that array
 * with an empty one only at its end, so that one run tells of everything. The last test needs no
 * browser: it holds PAGES against the source text of the page tables.
 */
import { readFileSync } from 'node:fs';
import type { Page } from '@playwright/test';
import { allLoaded, PAGES } from './all_pages';
import { type DemoPerson, expect, openAs, test } from './kelvano';

/**
 * Opens every page that comes back after a restart, on a phone and in a wide window, and looks for
 * what is wrong on any page.
 */

/** It begins at once, and has journeys of its own. */
const ELSEWHERE = ['exam'];

/** How many pages the client keeps. */
const KEPT = 8;

/**
 * A person with 19 spots gets Math.ceil(19 / 8) = 3 groups of 8, 8 and 3 spots, in their order. A
 * person without spots gets none, and so no test.
 */
const groups = Object.entries(PAGES).flatMap(([who, spots]) =>
  Array.from({ length: Math.ceil(spots.length / KEPT) }, (_, at) => ({
    who: who as DemoPerson,
    spots: spots.slice(at * KEPT, (at + 1) * KEPT),
  })),
);

for (const viewport of [
  { width: 360, height: 740 },
  { width: 1280, height: 800 },
]) {
  test.describe(`${viewport.width} wide`, () => {
    test.use({ viewport });

    for (const { who, spots } of groups) {
      test(`the ${who}’s ${spots.map(([name]) => name).join(', ')}`, async ({ page }) => {
        // Has to listen before anything opens, or errors from the first load would be missed.
        const faults = listenForFaults(page);
        await openAs(page, who, ...spots);
        await allLoaded(page);
        const open = await titles(page);
        // More titles than spots are fine, but fewer mean that a page did not open.
        expect(open.length).toBeGreaterThanOrEqual(spots.length);
        if (viewport.width < 1000) {
          // What comes back after the next restart has nothing to do with the width.
          await page.reload();
          // Titles appear as the pages do, so this asks until the same ones stand there in the
          // same order.
          await expect.poll(() => titles(page)).toEqual(open);
          await allLoaded(page);
        }
        // The spot that was opened last lies on top, so they are taken from the end: A, B, C are
        // looked at as C, B, A. toReversed makes a copy and leaves the group as it is.
        for (const [name] of spots.toReversed()) {
          faults.push(...(await faultsOn(page, name)));
          // With [A, B, C] open, one step back has to leave [A, B]. Without the wait, the next
          // search could still meet the page that is closing and report its faults under the wrong
          // name.
          const left = await titles(page);
          // Covered pages can have such a button too, and click fails where more than one matches.
          await page.getByRole('button', { name: 'ফিরে যান' }).filter({ visible: true }).click();
          await expect.poll(() => titles(page)).toEqual(left.slice(0, -1));
        }
        expect(faults).toEqual([]);
      });
    }

    test('the console’s desks', async ({ page }) => {
      const faults = listenForFaults(page);
      await openAs(page, 'administrator');
      const find = page.getByLabel('খুঁজুন · সব পাতা');
      const desks = page.getByRole('dialog').getByRole('button');
      await find.click();
      await expect(desks.first()).toBeVisible();
      // count() does not wait, hence the look at the first desk before it. The first round uses
      // the list that is already open, the later ones open it again.
      const count = await desks.count();
      for (let at = 0; at < count; at++) {
        if (at > 0) await find.click();
        // Read before the click, which takes the list away.
        const name = (await desks.nth(at).textContent()) ?? '';
        await desks.nth(at).click();
        await expect(desks).toHaveCount(0);
        await allLoaded(page);
        faults.push(...(await faultsOn(page, name)));
      }
      expect(faults).toEqual([]);
    });
  });
}

test('every page that comes back after a restart is looked at', () => {
  const tables = ['src/pages.ts', 'src/admin/pages.ts'].map((file) => readFileSync(file, 'utf8'));
  // Finds a name only as the first argument and in single quotes, though it may stand on the next
  // line. The check goes one way: a name in PAGES that the tables lack is no fault here.
  const known = [...tables.join('').matchAll(/resumablePage\(\s*'([^']+)'/g)].map(
    ([, name]) => name,
  );
  const seen = Object.values(PAGES).flatMap((spots) => spots.map(([name]) => name));
  expect(known.filter((name) => ![...seen, ...ELSEWHERE].includes(name!))).toEqual([]);
});

/** What the browser complains of from here on. */
function listenForFaults(page: Page): string[] {
  // The listeners go on adding to this array after it is returned, so callers have to keep it and
  // not a copy.
  const faults: string[] = [];
  page.on('pageerror', ({ message }) => faults.push(message));
  page.on('console', (line) => {
    // The text of a failed request does not say what was asked for, the location does.
    if (line.type() === 'error') faults.push(`${line.text()} ${line.location().url}`);
  });
  return faults;
}

/**
 * evaluate sends the function as source text, so lookAround can use nothing from this module, and
 * its result has to be plain data.
 */
const faultsOn = async (page: Page, name: string): Promise<string[]> =>
  (await page.evaluate(lookAround)).map((fault) => `${name}: ${fault}`);

/** Of all open pages, the one on top last. */
const titles = (page: Page) => page.locator('.k-bar [aria-level="1"]').allTextContents();

/** Runs in the browser: what no page may show. */
async function lookAround(): Promise<string[]> {
  const faults: string[] = [];
  // An inert part is out of reach, such as what lies behind a dialog, and does not count. Opacity
  // is not asked about, so something fully transparent still counts as seen.
  const isSeen = (element: Element) =>
    !element.closest('[inert]') && element.checkVisibility({ visibilityProperty: true });

  for (const box of document.querySelectorAll('.k-scroll')) {
    // Both widths are rounded to whole pixels, hence the one to spare: at 360, a content of 361
    // passes and one of 362 is “2 px too wide”.
    if (isSeen(box) && box.scrollWidth > box.clientWidth + 1) {
      faults.push(`${box.scrollWidth - box.clientWidth} px too wide`);
    }
  }

  // For people who hear the page, or go through it by the keys.
  const seen = (names: string) => [...document.querySelectorAll<HTMLElement>(names)].filter(isSeen);
  const told = (element: Element) => element.outerHTML.slice(0, 100);
  const CONTROLS = 'button, a[href], input, select, textarea, summary, [role=button], [role=tab]';
  for (const control of seen(`${CONTROLS}, [role=dialog], img, [role=img]`)) {
    // Not every element has labels or alt. What is missing is undefined, which join below turns
    // into empty text.
    const { labels, alt, tabIndex } = control as HTMLInputElement & HTMLImageElement;
    const naming = control.getAttribute('aria-labelledby');
    const name = [
      control.getAttribute('aria-label'),
      naming && document.getElementById(naming)?.textContent,
      ...[...(labels ?? [])].map(({ textContent }) => textContent),
      control.textContent,
    ];
    const isForFingers = tabIndex === -1;
    const isPlainPicture = alt === '' && control.matches('img');
    if (!name.concat(alt).join('').trim() && !isForFingers && !isPlainPicture) {
      faults.push(`without a name: ${told(control)}`);
    }
    // Starts at the parent, because closest would otherwise find the control itself.
    if (control.matches(CONTROLS) && control.parentElement?.closest(CONTROLS)) {
      faults.push(`in a button, where nobody reaches it: ${told(control)}`);
    }
  }
  let above = 0;
  for (const heading of seen('[role=heading], h1, h2, h3, h4')) {
    const level = Number(heading.ariaLevel ?? heading.tagName[1]);
    // Levels may go down by one step at a time and up by any number: 1, 2, 4 is reported as “level
    // 4 below 2”, while 1, 2, 3, 1 passes. As above starts at 0, the first heading has to be of
    // level 1.
    if (level > above + 1) faults.push(`level ${level} below ${above}: ${heading.textContent}`);
    if (heading.closest(CONTROLS)) faults.push(`no heading in a button: ${heading.textContent}`);
    above = level;
  }
  const mains = seen('main, [role=main]').length;
  if (mains !== 1) faults.push(`${mains} main parts`);
  // Hidden elements count as well, since getElementById returns the first match whether it is seen
  // or not.
  const ids = [...document.querySelectorAll('[id]')].map(({ id }) => id);
  const twice = ids.filter((id, at) => ids.indexOf(id) !== at);
  if (twice.length > 0) faults.push(`ids that stand there twice: ${twice}`);

  const texts = document.createTreeWalker(document.body, NodeFilter.SHOW_TEXT);
  while (texts.nextNode()) {
    const { textContent, parentElement } = texts.currentNode;
    // Whole words only, so “nullable” passes. Texts of scripts and styles come by here too, but
    // isSeen drops them.
    const isRaw = /\b(undefined|null|NaN|Infinity|Invalid Date)\b|\[object /.test(
      textContent ?? '',
    );
    if (isRaw && parentElement && isSeen(parentElement)) faults.push(`“${textContent}”`);
  }

  // A finger finds what lies on top.
  const isOnTop = (control: Element) => {
    // A link that wraps has a box for each line, and the middle of them all may lie outside the
    // link, so the first box is used. Outside the window elementFromPoint gives null, which counts
    // as not on top.
    const { left, top, width, height } = control.getClientRects()[0] ?? new DOMRect();
    return control.contains(document.elementFromPoint(left + width / 2, top + height / 2));
  };
  // :enabled matches form controls only, so links and elements with a button's role are named
  // again.
  for (const control of seen(`:is(${CONTROLS}):enabled, a[href], [role=button]`)) {
    if (isOnTop(control)) continue;
    control.scrollIntoView({ block: 'center', inline: 'center', behavior: 'instant' });
    // What was out of sight is drawn first, and a page or dialog may be on its way.
    for (let frame = 0; frame < 100 && !isOnTop(control); frame++) {
      await new Promise(requestAnimationFrame);
    }
    // Asked again, as the control may have gone during the wait of up to 100 frames.
    if (isSeen(control) && !isOnTop(control)) faults.push(`covered: ${told(control)}`);
  }
  return faults;
}
