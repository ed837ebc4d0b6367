/*
 * Tests how CampaignWatch deals with overlapping loads, failed loads and commands. Replies are
 * scripted in the order of the requests, so each test also depends on how many requests the watch
 * sends.
 */
import { expect, test } from 'vitest';
import { campaignsCalls } from '../../../api/desks/campaigns_calls';
import { scripted } from '../../../api/scripted';
import { CampaignWatch } from './campaign_watch';

/**
 * RUNNING is the default because a tick asks again only while something moves; a test that needs a
 * campaign at rest passes another status.
 */
const told = (sent: number, status = 'RUNNING') => ({ json: { campaign: { status, sent } } });

function watching(...answers: Parameters<typeof scripted>) {
  const { api, sent } = scripted(...answers);
  const watch = new CampaignWatch(4, campaignsCalls(api));
  return { watch, sent, now: () => watch.state.now };
}

/**
 * A timer runs after the promise callbacks that are already waiting. It is needed because act()
 * starts its reload without handing out the promise.
 */
const settled = () => new Promise((resolve) => setTimeout(resolve));

test('only the newest load counts, and a tick waits for it', async () => {
  const { watch, sent, now } = watching(told(1), told(2), told(3));
  const first = watch.load();
  const second = watch.show('failed');
  // Both loads are still under way here, so this tick must send nothing: the list of requests
  // below has two entries, not three.
  await watch.tick();
  await Promise.all([first, second]);
  expect(sent).toEqual([
    'GET /admin/sms/campaigns/4?page=1',
    'GET /admin/sms/campaigns/4?status=failed&page=1',
  ]);
  // The first reply, with 1 sent, belongs to an overtaken load and is dropped.
  expect(now().campaign).toMatchObject({ sent: 2 });
  await watch.tick();
  expect(now().campaign).toMatchObject({ sent: 3 });
});

test('why the figures are old stands there until new ones have come', async () => {
  const no = { json: { message: 'না' }, status: 500 };
  const { watch, now } = watching(told(1), no, no, told(2));
  await watch.load();
  await watch.load();
  expect(now()).toMatchObject({ error: 'না', campaign: { sent: 1 } });
  // This quiet load fails too, and must leave the earlier error as it is.
  await watch.tick();
  expect(now().error).toBe('না');
  await watch.tick();
  expect(now().error).toBe('');
});

test('after a command, failed or not, nothing is sent by old figures', async () => {
  const no = { json: { message: 'না' }, status: 500 };
  // DONE by itself would keep a tick from asking; only the old figures make the first tick below
  // load.
  const { watch, now } = watching(told(1, 'DONE'), no, told(2, 'DONE'));
  await watch.load();
  await expect(watch.act(() => Promise.reject(new Error('lost')))).rejects.toThrow('lost');
  await settled();
  expect(now()).toMatchObject({ isOld: true, isBusy: false, error: 'না' });
  await watch.tick();
  expect(now()).toMatchObject({ isOld: false, campaign: { sent: 2 } });
  // Now the figures are new and the campaign is at rest, so this tick has nothing to ask; the
  // script holds no fourth reply.
  await watch.tick();
});
