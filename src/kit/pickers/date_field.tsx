import { CalendarDays, X } from 'lucide-react';
import { useEffect } from 'react';
import { FieldButton } from '../fields/field_button';
import type { FieldLook } from '../fields/field_frame';
import { IconButton } from '../look/button';
import { loadPickers } from './pickers';

/**
 * A day or moment that is picked. Its owner opens the pickers, since each place has its own range
 * and its own idea of what a dismissed one means.
 */
export function DateField(
  props: Omit<FieldLook, 'trailing'> & {
    /** The value as the person reads it. */
    text: string;
    onPress: () => unknown;
    /** Given while there is something to clear. */
    onClear?: () => void;
    clearLabel?: string;
    'data-key'?: string;
  },
) {
  const { onClear, clearLabel = 'মুছুন', ...field } = props;
  // A tap on the field needs the pickers' code.
  useEffect(() => {
    loadPickers().catch(() => {});
  }, []);
  return (
    <FieldButton
      leading={<CalendarDays size={20} />}
      {...field}
      opens="dialog"
      trailing={
        onClear && <IconButton icon={<X size={18} />} label={clearLabel} onPress={onClear} />
      }
    />
  );
}
