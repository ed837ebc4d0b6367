import { lazyPage } from './kit/lazy_page';

/**
 * Every page by name. A page's code is loaded when it is first opened, so no feature needs
 * another's code to open its pages.
 */

/** Comes with the home that it shows, in one go. */
export const RootScreen = lazyPage(async () => {
  const [{ RootScreen }] = await Promise.all([import('./shell/root_screen'), HomeScreen.preload()]);
  return RootScreen;
});

export const LoginScreen = lazyPage(
  async () => (await import('./account/login_screen')).LoginScreen,
);

export const HomeScreen = lazyPage(async () => (await import('./home/home_screen')).HomeScreen);
export const NotificationsScreen = lazyPage(
  async () => (await import('./home/notifications_screen')).NotificationsScreen,
);
