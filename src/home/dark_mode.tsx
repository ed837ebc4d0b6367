/*
 * Draws a switch for the mode that the shared ThemeController holds. It keeps no state of its own:
 * a press calls toggle, and useValue brings the new mode back.
 */
import { Moon } from 'lucide-react';
import { Switch } from '../kit/fields/switch';
import { Icon } from '../kit/look/icon';
import { ThemeController } from '../kit/look/theme';
import { useValue } from '../kit/look/use_value';

export function DarkMode() {
  const dark = useValue(ThemeController.I.mode) === 'dark';
  return (
    <Switch
      leading={<Icon of={Moon} size={22} color="muted" />}
      label="ডার্ক মোড"
      on={dark}
      onChange={() => ThemeController.I.toggle()}
    />
  );
}
