import { preferences } from '../../device/preferences';
import { colorSystemBars } from '../../device/system_bars';
import { Value } from '../../util/value';
import { nextFrame } from '../page/frames';

export type Scheme = 'light' | 'dark';

const KEY = 'theme_mode';

/** The color scheme in force, chosen by the person and remembered. */
export class ThemeController {
  static readonly I = new ThemeController();

  readonly mode = new Value<Scheme>('light');

  load(): void {
    this.mode.now = preferences.text(KEY) === 'dark' ? 'dark' : 'light';
    this.paint();
  }

  toggle(): void {
    this.mode.now = this.mode.now === 'dark' ? 'light' : 'dark';
    // A picture of the old screen fades over the new one: cheaper than animating every color.
    if (document.startViewTransition) {
      // A hidden page and a second tap skip the fade, which is no failure.
      document.startViewTransition(() => this.paint()).ready.catch(() => {});
    } else this.paint();
    preferences.setText(KEY, this.mode.now);
  }

  private paint(): void {
    const root = document.documentElement;
    root.dataset.theme = this.mode.now;
    // The bars follow once the page is drawn; to ask for the color now would cost it.
    void nextFrame().then(() =>
      colorSystemBars(getComputedStyle(root).getPropertyValue('--surface')),
    );
  }
}
