import { Moon } from 'lucide-react';
import { Switch } from '../kit/fields/switch';
import { ThemeController } from '../kit/look/theme';
import { useValue } from '../kit/look/use_value';

export function DarkMode() {
  const dark = useValue(ThemeController.I.mode) === 'dark';
  return (
    <Switch
      leading={<Moon size={22} color="var(--muted)" />}
      label="ডার্ক মোড"
      on={dark}
      onChange={() => ThemeController.I.toggle()}
    />
  );
}
