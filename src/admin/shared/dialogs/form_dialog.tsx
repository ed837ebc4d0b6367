import { type ReactNode, useContext } from 'react';
import { Dialog } from '../../../kit/layers/dialog';
import { Button } from '../../../kit/look/button';
import { Column } from '../../../kit/look/layout';
import { LayerContext } from '../../../kit/page/page_context';
import { dialogWidth } from './dialog_width';

/**
 * Fields in a dialog of the console, with "বাতিল" and the button that saves them. Saved, it closes; a
 * `Refusal` keeps it open, as any failure does. Who cancels too late hears no more of it; `onSave`
 * still runs to its end, and the page it tells then shows what has become of the record.
 */
export function FormDialog(props: {
  title: string;
  onSave: () => Promise<unknown>;
  save?: string;
  width?: number;
  children: ReactNode;
}) {
  const layer = useContext(LayerContext)!;
  const save = async () => {
    try {
      await props.onSave();
    } catch (failure) {
      if (layer.shown) throw failure;
    }
    layer.close();
  };
  return (
    <Dialog
      title={props.title}
      width={dialogWidth(props.width)}
      onSubmit={save}
      actions={
        <>
          <Button kind="text" color="muted" onPress={() => layer.close()}>
            বাতিল
          </Button>
          <Button submit fit>
            {props.save ?? 'সেভ'}
          </Button>
        </>
      }
    >
      <Column gap={10}>{props.children}</Column>
    </Dialog>
  );
}
