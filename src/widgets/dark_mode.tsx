/*
 * Draws a labelled switch whose position follows the mode held by the theme controller; a press
 * only calls `toggle` there, so the switch keeps no state of its own.
 */
import { Moon } from 'lucide-react';
import type { ReactNode } from 'react';
import { Switch } from '../kit/fields/switch';
import { Icon } from '../kit/look/icon';
import { ThemeController } from '../kit/look/theme';
import { useValue } from '../kit/look/use_value';

/** Changes between the light and the dark scheme. */
export function DarkMode({ icon }: { icon?: ReactNode }) {
  const dark = useValue(ThemeController.I.mode) === 'dark';
  return (
    <Switch
      leading={icon ?? <Icon of={Moon} size={22} color="muted" />}
      label="ডার্ক মোড"
      on={dark}
      onChange={() => ThemeController.I.toggle()}
    />
  );
}
