import type { ReactNode } from 'react';
import { Dialog } from '../layers/dialog';
import { Button } from '../look/button';
import { Column } from '../look/layout';
import { Text } from '../look/text';

/** A picker's dialog: what it is for, what is picked now, and the way to pick another. */
export function PickerFrame(props: {
  help: string;
  value?: ReactNode;
  onCancel: () => void;
  /** Nothing while what is picked can't be taken. */
  onDone: (() => void) | undefined;
  children: ReactNode;
}) {
  return (
    <Dialog
      title={
        <Column gap={2}>
          <Text size={13} weight={400} color="muted" heading={2}>
            {props.help}
          </Text>
          {props.value && (
            <Text size={18} weight={600}>
              {props.value}
            </Text>
          )}
        </Column>
      }
      actions={
        <>
          <Button kind="text" color="muted" onPress={props.onCancel}>
            বাতিল
          </Button>
          <Button kind="text" disabled={!props.onDone} onPress={() => props.onDone?.()}>
            ঠিক আছে
          </Button>
        </>
      }
    >
      {props.children}
    </Dialog>
  );
}
