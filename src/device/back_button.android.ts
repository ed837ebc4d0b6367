import { App } from '@capacitor/app';

/** Where there is no step back, the client goes to the background and keeps everything open. */
export function followBackButton(goBack: () => boolean): void {
  void App.addListener('backButton', () => {
    if (!goBack()) void App.minimizeApp();
  });
}
