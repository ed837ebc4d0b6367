/** The installed client. Build 0 is one without a number, as in a test. */
export const appInfo = {
  version: typeof __APP_VERSION__ === 'string' ? __APP_VERSION__ : '',
  build: typeof __APP_BUILD__ === 'number' ? __APP_BUILD__ : 0,
};
