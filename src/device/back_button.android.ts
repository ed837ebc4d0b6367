import { App } from '@capacitor/app';

/**
 * Where there is no step back, the client goes to the background and keeps everything open. Until it
 * asks for the button, the phone leaves the app by it: also on the page for too old a web view, where
 * no client ever starts.
 */
export function followBackButton(goBack: () => boolean): void {
  void App.addListener('backButton', () => {
    if (!goBack()) void App.minimizeApp();
  });
  void App.toggleBackButtonHandler({ enabled: true });
}
