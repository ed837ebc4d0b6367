import { AppApi } from '../api/app_calls';
import { isInExam } from '../api/open_exam';
import { appInfo } from '../device/app_info';
import { preferences } from '../device/preferences';
import { ExamClock } from '../exam/exam_clock';
import { openAboveAll, type PageRoute } from '../kit/page/navigator';
import { asFlag, asInt, type JsonMap } from '../util/parse';
import { isWriting, isWritingElsewhere } from '../written/photo_time';
import { dialogPlace } from './dialog_place';
import { UpdateDialog } from './update_dialog';

/** The release that the person put off. */
const SNOOZED = 'update_snoozed_code';

let checked = false;

/** An exam that is just opening may begin at any moment. */
const isRunningHere = () => isInExam() || ExamClock.hasLiveSitting() || isWriting();

/** One may have begun here while those elsewhere were asked for. */
const isExamRunning = async (): Promise<boolean> =>
  isRunningHere() || (await isWritingElsewhere()) || isRunningHere();

export const AppUpdate = {
  /** Asks once a run for a newer client, and waits until the dialog about it is closed. */
  async check(home: PageRoute): Promise<void> {
    if (checked) return;
    checked = true;
    // A browser's client has no number, and never asks.
    if (appInfo.build === 0) return;
    const reply = await AppApi.appVersion(appInfo.build);
    if (!asFlag(reply.update_available)) return;
    const latest = asInt(reply.latest_code) ?? 0;
    // Nobody is locked out of a running exam; the next start asks again.
    const forced = asFlag(reply.mandatory) && !(await isExamRunning());
    if (!forced && preferences.text(SNOOZED) === String(latest)) return;
    // A session that has ended meanwhile took the home with it, but opens no way around.
    if (forced || home.shown) await AppUpdate.showUpdateDialog(home, reply, latest, forced);
  },

  async showUpdateDialog(
    home: PageRoute,
    reply: JsonMap,
    latest: number,
    forced: boolean,
  ): Promise<void> {
    if (forced) {
      // Above every page that opens later, sign-in included, until another client is started.
      await openAboveAll('dialog', () => <UpdateDialog release={reply} />, { dismissible: false });
      return;
    }
    const place = await dialogPlace(home);
    await place.dialog((close) => {
      const putOff = () => {
        preferences.setText(SNOOZED, String(latest));
        close();
      };
      return <UpdateDialog release={reply} onLater={putOff} />;
    });
  },
};
