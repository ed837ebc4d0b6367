/*
 * Builds the client, draws a set of large JPEG files in the browser, then uploads those same files
 * in several rounds and notes the longest task of each. The build, the browser and the files are
 * shared by the rounds, while each round has its own backend, exam and browser context. The median
 * of the rounds decides the exit code. The functions below use the browser and the files from
 * module scope, so both must exist before the first round.
 */
import { mkdirSync, writeFileSync } from 'node:fs';
import { chromium } from '@playwright/test';
import { build } from 'vite';
import { startBackend } from '../backend/backend';
import { addPaperFile, addWrittenExam } from '../backend/written/add_written';
import { printedPage } from '../backend/written/drawings';
import { signIn } from '../journeys/kelvano';
import { BROWSER_FLAGS, fullBrowser } from '../scripts/browser';
import { median, SLOWER } from './first_visit';
import { noteLongTasks } from './long_tasks';

/**
 * Six photos of 12 megapixels are made small and sent while the question paper is open, with the
 * processor slowed to a cheap phone's: the page must not stop answering.
 */
const PHOTOS = 6;
const ROUNDS = 3;
const LONGEST_TASK = 100;

const CLIENT = '.cache/bench_client';
await build({ logLevel: 'warn', build: { outDir: CLIENT } });
const browser = await chromium.launch({ executablePath: fullBrowser(), args: BROWSER_FLAGS });
const photos = await takePhotos();
const longest: number[] = [];
for (let round = 0; round < ROUNDS; round++) longest.push(await longestTask());
await browser.close();

/**
 * With three rounds this is the middle value: 40, 90 and 300 would give 90, so one outlier does
 * not fail the run. Zero means that no long task was reported.
 */
const value = median(longest);
console.log(
  `${PHOTOS} photos of 12 megapixels, processor ${SLOWER}× slower, median of ${ROUNDS}:\n` +
    `  hold up the page for ${value > 0 ? `${value} ms` : 'less than 50 ms'} at a time (at most ${LONGEST_TASK})`,
);
if (value > LONGEST_TASK) process.exit(1);

/** Paper with a grain and many lines, which packs as badly as a real photo. */
async function takePhotos(): Promise<string[]> {
  const folder = '.cache/bench_photos';
  mkdirSync(folder, { recursive: true });
  const page = await browser.newPage();
  const files: string[] = [];
  for (let number = 1; number <= PHOTOS; number++) {
    // Each pixel is an opaque grey from 0xd0 to 0xdf: for index 1 the shift leaves 9, which gives
    // 0xffd9d9d9. The picture comes back as base64 because an evaluated result has to be
    // serialisable.
    const photo = await page.evaluate<string>(`(async () => {
      const canvas = new OffscreenCanvas(3000, 4000);
      const paper = canvas.getContext('2d');
      const grain = paper.createImageData(3000, 4000);
      const points = new Uint32Array(grain.data.buffer);
      for (let at = 0; at < points.length; at++) {
        points[at] = 0xff000000 + (0xd0 + ((at * 2654435761) >>> 28)) * 0x10101;
      }
      paper.putImageData(grain, 0, 0);
      paper.font = '90px serif';
      for (let y = 200; y < 3900; y += 140) paper.fillText('Photo ${number}, line at ' + y, 200, y);
      const blob = await canvas.convertToBlob({ type: 'image/jpeg', quality: 0.9 });
      const reader = new FileReader();
      reader.readAsDataURL(blob);
      await new Promise((done) => (reader.onload = done));
      return reader.result.split(',')[1];
    })()`);
    const file = `${folder}/${number}.jpg`;
    writeFileSync(file, Buffer.from(photo, 'base64'));
    files.push(file);
  }
  await page.close();
  return files;
}

async function longestTask(): Promise<number> {
  const backend = await startBackend({ clientDir: CLIENT });
  const exam = addWrittenExam(backend.world);
  addPaperFile(backend.world, exam, { bytes: printedPage('রচনা', ['নদী']) });
  const context = await browser.newContext({
    baseURL: backend.url,
    viewport: { width: 360, height: 740 },
  });
  // Runs before the page's own scripts, so the trail is stored when the client starts.
  await context.addInitScript((id) => {
    const trail = [{ k: 'written', a: { id } }];
    localStorage.setItem('resume_trail_v2', JSON.stringify({ at: Date.now(), trail, tabs: {} }));
  }, exam.id);
  const page = await context.newPage();
  await signIn(page, 'student');
  // What has just come takes no press by hand.
  await page.getByRole('button', { name: 'পরীক্ষা শুরু করুন' }).dispatchEvent('click');
  const gallery = page.locator('[data-key=paper-gallery]');
  await gallery.waitFor();
  await page.waitForTimeout(500);
  // Starts only once the gallery is there, so that signing in and opening the exam do not count.
  const longest = await noteLongTasks(page);
  // Listens before the click, or the event could be missed; awaiting it here would wait forever.
  const chooser = page.waitForEvent('filechooser');
  await gallery.click();
  await (await chooser).setFiles(photos);
  await page.getByText(`${PHOTOS} টি ছবি উঠেছে।`).waitFor({ timeout: 120_000 });
  // Leaves time for tasks after the message, and for the observer to report them.
  await page.waitForTimeout(500);
  const time = await longest();
  await context.close();
  await backend.stop();
  return time;
}
