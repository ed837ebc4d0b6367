/*
 * Checks the requests that list, look up, grant, create and revoke administrators.
 */
import { testCalls } from '../scripted';
import { adminsCalls } from './admins_calls';

/**
 * Bengali letters and a space at the end show that a password goes out exactly as typed, neither
 * trimmed nor converted.
 */
const mine = 'পাস word ';

// biome-ignore format: one call a line
testCalls(adminsCalls, [
  ['GET /admin/admins', (api) => api.adminAdmins()],
  ['POST /admin/admins/lookup {"contact":"a@b.c"}', (api) => api.adminAdminLookup('a@b.c')],
  [`POST /admin/admins {"user_id":4,"current_password":"${mine}"}`, (api) => api.adminAdminGrant(4, mine)],
  ['POST /admin/admins/create {"name":"n","password":" "}', (api) => api.adminAdminCreate({ name: 'n', password: ' ' })],
  [`DELETE /admin/admins/4 {"current_password":"${mine}"}`, (api) => api.adminAdminRevoke(4, mine), 'ok', undefined],
]);
