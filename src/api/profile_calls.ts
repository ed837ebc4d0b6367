import { Api } from './api';
import { get, post, put } from './http_client';

interface Profile {
  name: string;
  email: string | null;
  targetTrackId: number | null;
}

/** What people change of their own account. */
export const profileCalls = ({ client: { map, nothing } }: Api) => ({
  /** No target track clears the one that is stored; no e-mail leaves it as it is. */
  updateProfile: ({ name, email, targetTrackId }: Profile) =>
    map(put('/profile', { name, email: email ?? undefined, target_track_id: targetTrackId })),
  profileMobileStart: (mobile: string) => map(post('/profile/mobile/start', { mobile })),
  profileMobileVerify: (mobile: string, code: string) =>
    map(post('/profile/mobile/verify', { mobile, code })),
  changePassword: (current: string, next: string) =>
    nothing(post('/profile/password', { current_password: current, new_password: next })),

  telegramLink: () => map(get('/telegram/link')),
});

export const ProfileApi = profileCalls(Api.I);
