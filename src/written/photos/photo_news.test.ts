/*
 * Checks that `PhotoNews` keeps silent for anyone but the person it was made under; `Api` and
 * `currentSnack` are shared, so the silent case has to be checked first.
 */
import { beforeEach, expect, test } from 'vitest';
import { Api } from '../../api/api';
import { currentSnack } from '../../kit/layers/messenger';
import { PhotoNews } from './photo_news';
import { stubPage } from './photo_rig';

beforeEach(stubPage);

test('whoever signs in next hears nothing of photos that another person took', () => {
  Api.I.token = 't';
  Api.userId = 1;
  const news = new PhotoNews();
  Api.userId = 2;
  news.leave(1, false);
  expect(currentSnack.now).toBe(null);
  Api.userId = 1;
  news.leave(1, false);
  expect(currentSnack.now?.text).toContain('1 টি ছবি এখনো যাচ্ছে');
});
