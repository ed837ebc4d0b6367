const setting: string | undefined = import.meta.env.VITE_BACKEND;
const here = globalThis.location?.href ?? 'http://localhost';

/** Where the backend is: the build's setting, else "/api" on the origin that served the page. */
export const backendAddress = new URL(setting || '/api', here).href.replace(/\/+$/, '');

/** Where the service's web pages are: the backend stands on the same origin. */
export const webOrigin = backendAddress.replace(/\/api$/, '');

/** The address of the service's web pages as people write it, without "https://". */
export const webHost = new URL(webOrigin).host;
