import { Eye, EyeOff } from 'lucide-react';
import { useState } from 'react';
import { PASSWORD_RULE } from '../../util/password';
import { IconButton } from '../look/button';
import { TextField, type TextFieldProps } from './text_field';

/** Shows or hides a password. It only reports the tap; the field's owner keeps `shown`. */
function PasswordEye({ shown, onToggle }: { shown: boolean; onToggle: () => void }) {
  return (
    <IconButton
      icon={shown ? <EyeOff size={22} /> : <Eye size={22} />}
      label={shown ? 'পাসওয়ার্ড লুকান' : 'পাসওয়ার্ড দেখুন'}
      onPress={onToggle}
    />
  );
}

/** A password, exactly as typed. `isNew` where the person is choosing one: it tells how long it has to be. */
export function PasswordField({ isNew, ...field }: TextFieldProps & { isNew?: boolean }) {
  const [shown, setShown] = useState(false);
  return (
    <TextField
      autoComplete={isNew ? 'new-password' : 'current-password'}
      helper={isNew ? PASSWORD_RULE : undefined}
      {...field}
      password={shown ? 'shown' : 'hidden'}
      trailing={<PasswordEye shown={shown} onToggle={() => setShown(!shown)} />}
    />
  );
}
