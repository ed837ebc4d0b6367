import { registerPlugin } from '@capacitor/core';

const systemBars = registerPlugin<{ colour(bars: { colour: string }): Promise<void> }>(
  'SystemBars',
);

export function colorSystemBars(colour: string): void {
  void systemBars.colour({ colour: colour.trim() });
  // The page looks here for its scheme before the first script is there.
  localStorage.theme_mode = document.documentElement.dataset.theme;
}
