/**
 * The client as it was built. In a browser it has no build number: loading the page is what brings it
 * up to date.
 */
export const appInfo = {
  version: typeof __APP_VERSION__ === 'string' ? __APP_VERSION__ : '',
  build: 0,
};
