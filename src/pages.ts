import { lazyPage } from './kit/lazy_page';

/**
 * Every page by name. A page's code is loaded when it is first opened, so no feature needs
 * another's code to open its pages.
 */

export const RootScreen = lazyPage(async () => (await import('./shell/root_screen')).RootScreen);

export const LoginScreen = lazyPage(
  async () => (await import('./account/login_screen')).LoginScreen,
);

export const HomeScreen = lazyPage(async () => (await import('./home/home_screen')).HomeScreen);
export const NotificationsScreen = lazyPage(
  async () => (await import('./home/notifications_screen')).NotificationsScreen,
);
