import { profileCalls } from './profile_calls';
import { testCalls } from './scripted';

// biome-ignore format: one call a line
testCalls(profileCalls, [
  ['GET /telegram/link', (api) => api.telegramLink()],
  ['PUT /profile {"name":"n","target_track_id":null}', (api) => api.updateProfile({ name: 'n', email: null, targetTrackId: null })],
  ['PUT /profile {"name":"n","email":"e","target_track_id":3}', (api) => api.updateProfile({ name: 'n', email: 'e', targetTrackId: 3 })],
  ['POST /profile/mobile/start {"mobile":"m"}', (api) => api.profileMobileStart('m')],
  ['POST /profile/mobile/verify {"mobile":"m","code":"1"}', (api) => api.profileMobileVerify('m', '1')],
  ['POST /profile/password {"current_password":"p","new_password":"q"}', (api) => api.changePassword('p', 'q'), null, undefined],
]);
