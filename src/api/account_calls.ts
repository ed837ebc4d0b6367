import { secureStore } from '../device/secure_store';
import { errorMessage, HttpFailure } from '../util/failure';
import { asId, isMap, type JsonMap } from '../util/parse';
import { Api } from './api';
import { get, given, post } from './http_client';
import { needText } from './shape';

/** An administrator's device that gave the second factor once needs it no more. */
const DEVICE_TOKEN = 'admin_device_token';

/** Whether a sign-in asks for the administrator's code before it gives a user. */
export const needsAdminOtp = (reply: JsonMap): boolean => reply.admin_otp_required === true;

interface OfferClaim {
  examId: number | null;
  reason: string | null;
  /** The backend has said yes or no. */
  isAnswered: boolean;
}

/** Signing in and out, registration, forgotten passwords and the account itself. */
export function accountCalls(api: Api, { map, nothing } = api.client) {
  /** Keeps the reply's token and gives its user, who is known also where the token can't be kept. */
  const signIn = async (reply: JsonMap): Promise<JsonMap> => {
    const kept = api.setToken(needText(reply.token, 'token'));
    try {
      return api.rememberUser(reply.user);
    } finally {
      await kept;
    }
  };
  const setupToken = async (reply: Promise<JsonMap>) =>
    needText((await reply).setup_token, 'setup_token');
  const newPassword = (contact: string, setup_token: string, password: string) => ({
    contact,
    setup_token,
    password,
    password_confirmation: password,
  });

  return {
    /** The user, or the whole reply when `Api.needsAdminOtp` says that a code is due first. */
    login: async (identifier: string, password: string) => {
      // A store that can't be read must not keep anybody out.
      const device_token = (await secureStore.read(DEVICE_TOKEN).catch(() => null)) || null;
      const reply = await map(post('/auth/login', given({ identifier, password, device_token })));
      return needsAdminOtp(reply) ? reply : signIn(reply);
    },
    adminOtpSend: (challenge: string, channel: string) =>
      map(post('/auth/admin/otp/send', { challenge, channel })),
    adminOtpVerify: async (challenge: string, code: string) => {
      const reply = await map(post('/auth/admin/otp/verify', { challenge, code }));
      const user = await signIn(reply);
      if (typeof reply.device_token === 'string') {
        await secureStore.write(DEVICE_TOKEN, reply.device_token);
      }
      return user;
    },

    registerStart: (name: string, contact: string, email: string | null) =>
      map(post('/auth/register/start', given({ name, contact, email: email?.trim() || null }))),
    registerVerify: (contact: string, code: string) =>
      setupToken(map(post('/auth/register/verify', { contact, code }))),
    registerSetPassword: async (contact: string, token: string, password: string) =>
      signIn(await map(post('/auth/register/set-password', newPassword(contact, token, password)))),
    forgotStart: (contact: string) => map(post('/auth/password/forgot', { contact })),
    forgotVerify: (contact: string, code: string) =>
      setupToken(map(post('/auth/password/verify', { contact, code }))),
    resetPassword: async (contact: string, token: string, password: string) =>
      signIn(await map(post('/auth/password/reset', newPassword(contact, token, password)))),
    resendOtp: (contact: string, purpose: 'register' | 'reset') =>
      map(post('/auth/resend', { contact, purpose })),

    /** Signs out everywhere. When the request fails this device stays signed in. */
    logoutAllDevices: async () => {
      await nothing(post('/auth/logout-all')).catch((failure) => {
        // The session is dead already: what is left is to sign out here.
        if (failure.status !== 401) throw failure;
      });
      await api.logout();
    },
    me: async () => {
      const { token } = api;
      const user = await map(get('/me'));
      // Somebody else may have signed in meanwhile.
      return api.token === token ? api.rememberUser(user) : user;
    },

    /**
     * Claims the free-exam offer of a link; may sign the visitor in. Never fails. Once `givenUp`
     * answers true nobody waits any more, and a late reply leaves whoever signed in meanwhile alone.
     */
    claimOfferLink: async (code: string, givenUp = () => false): Promise<OfferClaim> => {
      try {
        const want_token = api.token === null;
        const reply = await map(post('/exam-offers/claim', { code, want_token }));
        const welcome = api.token === null || !givenUp();
        if (reply.login === true && typeof reply.token === 'string' && welcome) {
          await api.setToken(reply.token);
          if (isMap(reply.user)) api.rememberUser(reply.user);
        }
        const reason = reply.reason == null ? null : needText(reply.reason, 'reason');
        return { examId: asId(reply.exam_event_id), reason, isAnswered: true };
      } catch (e) {
        const isAnswered = !(e instanceof HttpFailure) || (e.status !== null && e.status < 500);
        return { examId: null, reason: errorMessage(e), isAnswered };
      }
    },
  };
}

export const AccountApi = accountCalls(Api.I);
