/*
 * Drives the kit's fields, pickers, tabs, lists and forms with real keys, presses and touches on
 * the gallery page, which the `page` fixture has opened beforehand. Controls are found by their
 * `data-key`, label or role and judged by the value or text they end up with. Unfinished words
 * come from `compose`, which goes below Playwright's keyboard to the browser's own protocol. The
 * form tests near the end follow one rule: what is not saved is left only after a question.
 */
import type { Locator, Page } from '@playwright/test';
import { stopClock } from './clock';
import { expect, test } from './gallery';
import { message } from './kelvano';

const at = (page: Page, key: string) => page.locator(`[data-key="${key}"]`);
/**
 * `exact` counts for plain strings only; with a regular expression Playwright ignores it, so such
 * a pattern has to bring its own anchors.
 */
const press = (on: Page | Locator, name: string | RegExp) =>
  on.getByRole('button', { name, exact: true }).click();
const dialog = (page: Page) => page.getByRole('dialog');

/** A word that the input method still shows as unfinished, as phones do while one types. */
async function compose(page: Page, word: string): Promise<{ finish(): Promise<void> }> {
  // The DevTools protocol is spoken by Chromium only, so tests that compose a word cannot run in
  // another browser engine.
  const browser = await page.context().newCDPSession(page);
  const end = word.length;
  await browser.send('Input.imeSetComposition', {
    text: word,
    selectionStart: end,
    selectionEnd: end,
  });
  // Committing sends the word once more, and it takes the place of the unfinished text instead of
  // doubling it. The empty `then` drops the protocol's reply to fit `Promise<void>`.
  return { finish: () => browser.send('Input.insertText', { text: word }).then(() => {}) };
}

test('a field keeps to its rules, but never cuts into an unfinished word @core', async ({
  page,
}) => {
  const price = at(page, 'price');
  await price.press('Home');
  // Letters are dropped and Bengali digits become Latin ones: 'a১b2' leaves 12, which at the start
  // of 500 makes 12500. The cursor then stands after 12, where the next word is composed.
  await page.keyboard.type('a১b2');
  await expect(price).toHaveValue('12500');
  const figure = await compose(page, 'ক৩');
  // While the word is unfinished even its letter stays. Only `finish` lets the rule in: ক goes, ৩
  // becomes 3, and 12ক৩500 turns into 123500.
  await expect(price).toHaveValue('12ক৩500');
  await figure.finish();
  await expect(price).toHaveValue('123500');

  const order = at(page, 'order');
  await order.focus();
  // 600 is more than this field may keep. It is brought down to 500, but not before the word is
  // finished, as changing the value earlier would disturb the input method.
  const tooMuch = await compose(page, '৬০০');
  await expect(order, 'the owner’s correction waits too').toHaveValue('৬০০');
  await tooMuch.finish();
  await expect(order).toHaveValue('500');

  const text = at(page, 'message');
  await text.fill('ক'.repeat(159));
  // The count goes by characters as they are read: মা is one, though it is two code points, so 159
  // and the three of আমার make 162. The cut at 160 then leaves আ alone of the new word.
  const word = await compose(page, 'আমার');
  await expect(text).toHaveValue(/আমার$/);
  await expect(page.getByText('১৬২/১৬০')).toBeVisible();
  await expect(page.getByText(/কআ”$/), 'the owner never hears too much').toBeVisible();
  await word.finish();
  await expect(text).toHaveValue(/কআ$/);
});

for (const hand of ['mouse', 'finger'] as const) {
  test.describe(`by ${hand}`, () => {
    // `tap` throws in a context without touch, so the finger's run needs `hasTouch`.
    test.use({ hasTouch: hand === 'finger' });

    test('a number that was there is typed over, wherever it is pressed', async ({ page }) => {
      const fee = at(page, 'fee');
      const pressAt = async (part: 'start' | 'end') => {
        const { width, height } = (await fee.boundingBox())!;
        const position = { x: part === 'start' ? 15 : width - 4, y: height / 2 };
        if (hand === 'finger') await fee.tap({ position });
        else await fee.click({ position, delay: 100 });
      };
      // The first press selects the whole number even though it lands near its start. With a mere
      // cursor there, 35 would be added to the old figure.
      await pressAt('start');
      await page.keyboard.type('35');
      await expect(fee).toHaveValue('35');

      // Their own figure is mended where they press.
      await at(page, 'marks').focus();
      // Focus went to another field first, so this press enters the field anew. It sets a cursor
      // behind 35, and 0 makes 350; had the figure been selected again, 0 alone would be left.
      await pressAt('end');
      await page.keyboard.type('0');
      await expect(fee).toHaveValue('350');
    });
  });
}

test('a password can be shown in the middle of typing it', async ({ page }) => {
  const password = page.getByLabel('পাসওয়ার্ড', { exact: true });
  await password.focus();
  await page.keyboard.type('ab');
  await page.getByTitle('পাসওয়ার্ড দেখুন').click();
  // Nothing focuses the field again before this key. If the button kept the focus, c would be
  // lost; if the cursor jumped to the start, the value would be 'cab'.
  await page.keyboard.type('c');
  await expect(password).toHaveValue('abc');
  await expect(password).toHaveAttribute('type', 'text');
});

test('a word can be put in at the cursor, and at the end of an untouched field', async ({
  page,
}) => {
  const text = at(page, 'message');
  await press(page, '{name} বসান');
  await expect(text).toHaveValue('{name}');
  // The cursor is moved off the end on purpose. Both later presses must put their word behind the
  // greeting, and the second must find the cursor where the first left it, not inside a word or at
  // the start.
  await text.press('Home');
  await page.keyboard.type('প্রিয় ');
  await press(page, '{name} বসান');
  await press(page, '{name} বসান');
  await expect(text).toHaveValue('প্রিয় {name}{name}{name}');
});

test('Enter sends, also in the middle of a word; with Shift it breaks the line', async ({
  page,
}) => {
  const reply = at(page, 'reply');
  await reply.focus();
  await page.keyboard.type('এক');
  await page.keyboard.press('Shift+Enter');
  await compose(page, 'দুই');
  // The word is still being composed when Enter comes, yet the message must hold it whole, and the
  // emptied field must not get it back.
  await page.keyboard.press('Enter');
  await expect(reply).toHaveValue('');
  await expect(message(page)).toHaveText('এক\nদুই');
  // Typing goes on without a new focus, so sending has to leave the cursor in the field and
  // nothing of the old word in front of তিন.
  await page.keyboard.type('তিন');
  await expect(reply).toHaveValue('তিন');
});

test('Enter ends a word first, and leads past a field that is switched off', async ({ page }) => {
  const contact = page.getByLabel('মোবাইল নম্বর বা ইমেইল');
  const password = page.getByLabel('পাসওয়ার্ড', { exact: true });
  await contact.focus();
  await compose(page, 'আমার');
  // What the page hears of a key that the input method keeps for itself.
  const browser = await page.context().newCDPSession(page);
  const enter = { key: 'Enter', code: 'Enter', windowsVirtualKeyCode: 13 };
  // `rawKeyDown` carries no text, so the page is told of the key while nothing is typed. The focus
  // must not move for it; the plain Enter afterwards is the one that leads on.
  await browser.send('Input.dispatchKeyEvent', { type: 'rawKeyDown', ...enter });
  await browser.send('Input.dispatchKeyEvent', { type: 'keyUp', ...enter });
  await expect(contact).toBeFocused();
  await contact.press('Enter');
  await expect(password).toBeFocused();

  await password.evaluate((field: HTMLInputElement) => {
    field.disabled = true;
  });
  // With the password switched off there is no next field to go to, so Enter acts on the form,
  // which then asks for the missing password.
  await contact.press('Enter');
  await expect(page.getByText('পাসওয়ার্ড দিন')).toBeVisible();
});

test('a switch waits for its record, and its tap is not the card’s', async ({ page }) => {
  const record = at(page, 'record');
  // Both clicks run in one `evaluate`, so no reply can come between them. The box is off right
  // after them and on in the end: the first tap is the one that was recorded.
  const afterTwoTaps = await record.evaluate((input: HTMLInputElement) => {
    input.click();
    input.click();
    return input.checked;
  });
  expect(afterTwoTaps).toBe(false);
  await expect(record, 'the second tap does not count').toBeChecked();

  await expect(at(page, 'in-card')).toBeChecked();
  await at(page, 'in-card').click();
  await expect(at(page, 'in-card')).not.toBeChecked();
  await expect(message(page)).toHaveCount(0);
});

test('a select shows a value that is not listed, and tells no value from no choice', async ({
  page,
}) => {
  const course = at(page, 'course');
  await expect(course).toHaveText('কোর্স #৯৯৯');
  await course.click();
  await page.keyboard.press('Escape');
  await expect(course).toHaveText('কোর্স #৯৯৯');
  // The count is read before each pick. Opening and dismissing the list has left it at 0, and the
  // second round picks the entry that is already chosen, which still raises it from 1 to 2.
  for (const times of ['০', '১', '২']) {
    await expect(page.getByText(`${times} বার বাছা হয়েছে`)).toBeVisible();
    await course.click();
    await page.getByRole('menuitemradio', { name: 'কোনো কোর্সে নয়' }).click();
    await expect(course).toHaveText('কোনো কোর্সে নয়');
  }

  const subject = at(page, 'subject');
  await subject.press('Enter');
  await page.keyboard.press('ArrowDown');
  await page.keyboard.press('Enter');
  await expect(subject, 'with nothing chosen the keys start at the first entry').toHaveText(
    'ইংরেজি',
  );

  const exam = at(page, 'exam');
  const { width } = (await exam.boundingBox())!;
  await exam.click({ position: { x: width - 20, y: 20 } });
  // The list has to open scrolled to the chosen entry; being somewhere in the document would not
  // be enough.
  await expect(page.getByRole('menuitemradio', { checked: true })).toBeInViewport();
});

test('a day and a time are picked, kept when a picker is dismissed, and cleared', async ({
  page,
}) => {
  const end = at(page, 'end');
  await end.click();
  // Days that are too early are shown but cannot be picked.
  await expect(page.getByRole('button', { name: '৪ মার্চ ২০২৬, বুধবার' })).toBeDisabled();
  await press(page, '১২ মার্চ ২০২৬, বৃহস্পতিবার');
  await press(dialog(page), 'ঠিক আছে');
  // An hour of 27 blocks the confirmation instead of being corrected. Digits of both scripts are
  // taken: 17 and ০৭ give 5:07 in the afternoon.
  await page.getByRole('textbox', { name: 'ঘণ্টা' }).fill('২৭');
  await expect(page.getByRole('button', { name: 'ঠিক আছে' })).toBeDisabled();
  await page.getByRole('textbox', { name: 'ঘণ্টা' }).fill('17');
  await page.getByRole('textbox', { name: 'মিনিট' }).fill('০৭');
  await page.keyboard.press('Enter');
  await expect(end).toHaveText('১২ মার্চ ২০২৬, বিকেল ৫:০৭টা');

  // A day chosen in a dialog that is then cancelled must not reach the field, not even without its
  // time.
  await end.click();
  await press(page, '১৩ মার্চ ২০২৬, শুক্রবার');
  await press(dialog(page), 'বাতিল');
  await expect(end).toHaveText('১২ মার্চ ২০২৬, বিকেল ৫:০৭টা');
  await page.getByTitle('সরান').click();
  await expect(end).toHaveText('সময়সীমা নেই');
});

test('days are picked from the first to the last, in either order', async ({ page }) => {
  const days = at(page, 'days');
  await days.click();
  await press(page, /^২১ /);
  // The anchor keeps this from finding ১৮ or ২৮ as well. The later day was pressed first, and the
  // field must still put the 8th before the 21st.
  await press(page, /^৮ /);
  await press(dialog(page), 'ঠিক আছে');
  await expect(days).toHaveText(/^৮ .+ → ২১ /);
});

test('a tab’s view is created when it is first seen, and kept', async ({ page }) => {
  await press(page, 'ট্যাব');
  await expect(page.getByText('মন্তব্য 1', { exact: true })).toHaveCount(0);
  const first = page.getByText('ব্যবহারকারীর রিপোর্ট 29');
  await first.scrollIntoViewIfNeeded();

  await page.getByRole('tab', { selected: true }).press('ArrowRight');
  // Arrows move between the tabs and Enter opens one. The comments now exist, while the
  // objections, never opened, are still absent from the document.
  await page.keyboard.press('ArrowRight');
  await page.keyboard.press('Enter');
  await expect(page.getByText('মন্তব্য 1', { exact: true })).toBeInViewport();
  await expect(page.getByText('প্রশ্নে আপত্তি 1', { exact: true })).toHaveCount(0);
  await page.getByRole('tab', { name: 'ব্যবহারকারীর রিপোর্ট' }).click();
  // Nothing scrolls here: entry 29 is in sight only if the first view was kept together with its
  // scroll position.
  await expect(first).toBeInViewport();
});

test('a list is filtered as one types, until the box is cleared', async ({ page }) => {
  // The search is typed with Latin digits and has to find the name written with ১২.
  await page.getByLabel('নাম বা আইডি দিয়ে খুঁজুন…').fill('রহমান 12');
  await expect(page.getByText('করিম উদ্দিন ৭')).toHaveCount(0);
  await expect(page.getByText('তানিয়া রহমান ১২')).toBeVisible();
  await page.getByRole('button', { name: 'মুছুন', exact: true }).last().click();
  await expect(page.getByText('করিম উদ্দিন ৭')).toBeVisible();
});

test('a refused copy is shown to be copied by hand', async ({ page }) => {
  await page.evaluate(() => {
    // The browser's own function is replaced in the running page, so the refusal does not depend
    // on permissions.
    navigator.clipboard.writeText = () => Promise.reject(new Error('refused'));
  });
  await press(page, 'লিংক কপি করুন');
  await expect(dialog(page)).toContainText('লিংক — হাতে কপি করুন');
  const link = dialog(page).getByRole('textbox');
  // The link is there to be copied, so a stray key must not change it.
  await page.keyboard.type('x');
  await expect(link).toHaveValue('https://example.org/app/?exam=57');
  await press(dialog(page), 'ঠিক আছে');
  await expect(dialog(page)).toHaveCount(0);
  await expect(message(page)).toHaveCount(0);
});

test('a button in the bar sends the page’s form, which is left only after a question', async ({
  page,
}) => {
  // The clock has to be installed before the page loads, or the page would keep real timers that
  // `stopClock` cannot halt.
  await page.clock.install();
  await page.reload();
  await press(page, 'লম্বা ফর্ম');
  const question = page.getByRole('textbox', { name: 'প্রশ্ন', exact: true });
  const save = page.getByRole('button', { name: 'সেভ' });
  const source = page.getByLabel('উৎস');
  await source.fill('৪৫তম বিসিএস');
  await question.fill('প্রথম');
  // With time standing still the save stays under way, which leaves room to type the next question
  // before it ends.
  await stopClock(page);
  await save.click();
  await expect(save).toHaveAttribute('aria-busy');
  // What is typed meanwhile is the next one.
  await question.fill('দ্বিতীয়');
  await page.clock.resume();
  await expect(page.getByText('১ টি সেভ হয়েছে')).toBeVisible();
  // A finished save clears the question only if it is still the one that was sent. The second save
  // finds it unchanged and empties it, while the source stays for the next entry.
  await expect(question).toHaveValue('দ্বিতীয়');
  await save.click();
  await expect(page.getByText('২ টি সেভ হয়েছে')).toBeVisible();
  await expect(question).toHaveValue('');
  await expect(source).toHaveValue('৪৫তম বিসিএস');

  await question.fill('তৃতীয়');
  await page.getByRole('button', { name: 'ফিরে যান' }).click();
  await press(dialog(page), 'পাতায় থাকুন');
  await expect(question).toHaveValue('তৃতীয়');
  // The browser's own way back asks the same question as the button, although the first answer was
  // to stay.
  await page.goBack();
  await press(dialog(page), 'বের হয়ে যান');
  await expect(source).toBeHidden();
});

test('a sheet is closed only after a question while something in it is not saved', async ({
  page,
}) => {
  await press(page, 'শিটে ফর্ম');
  const question = dialog(page).getByLabel('প্রশ্ন', { exact: true });
  const asked = dialog(page).filter({ hasText: 'প্রশ্নটি এখনো সেভ হয়নি।' });
  await question.fill('চতুর্থ');
  // Functions, so that each way is tried only after the one before it was refused. Going back in
  // history must therefore still ask after earlier refusals.
  const ways = [
    () => page.locator('.k-shade').click({ position: { x: 10, y: 10 } }),
    () => page.keyboard.press('Escape'),
    () => page.goBack(),
    () => press(dialog(page), 'বন্ধ করুন'),
  ];
  for (const close of ways) {
    await close();
    await press(asked, 'পাতায় থাকুন');
    await expect(asked).toBeHidden();
    await expect(question).toHaveValue('চতুর্থ');
  }
  // Agreeing closes the question and the sheet together, so no dialog is left.
  await page.keyboard.press('Escape');
  await press(asked, 'বের হয়ে যান');
  await expect(dialog(page)).toHaveCount(0);
});
