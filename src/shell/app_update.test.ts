/*
 * Checks that a mandatory release locks nobody out of an exam begun while `check` waits for the
 * answer about other devices: the second look at this device turns `forced` to false.
 */
import { expect, test, vi } from 'vitest';
import { AppApi } from '../api/app_calls';
import { WrittenApi } from '../api/written_calls';
import { ExamClock } from '../exam/exam_clock';
import type { PageRoute } from '../kit/page/navigator';
import { AppUpdate } from './app_update';

vi.mock('../device/app_info', () => ({ appInfo: { build: 45 } }));

test('an exam that begins while the client still asks for those on other devices is spared, too', async () => {
  const release = { update_available: true, mandatory: true, latest_code: 46 };
  vi.spyOn(AppApi, 'appVersion').mockResolvedValue(release);
  const running = vi.spyOn(ExamClock, 'hasLiveSitting').mockReturnValue(false);
  vi.spyOn(WrittenApi, 'writtenExams').mockImplementation(async () => {
    running.mockReturnValue(true);
    return [];
  });
  const shows = vi.spyOn(AppUpdate, 'showUpdateDialog').mockResolvedValue();
  const home = { shown: true } as PageRoute;
  // `check` does its work once per loaded module, so another test here would need fresh modules.
  await AppUpdate.check(home);
  expect(shows).toHaveBeenCalledExactlyOnceWith(home, release, 46, false);
});
