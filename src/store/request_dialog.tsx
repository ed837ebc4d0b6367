import { type ReactNode, useContext } from 'react';
import { CancelButton } from '../kit/layers/cancel_button';
import { Dialog } from '../kit/layers/dialog';
import { showSnack } from '../kit/layers/messenger';
import { Button } from '../kit/look/button';
import { Column } from '../kit/look/layout';
import type { PageRoute } from '../kit/page/navigator';
import { LayerContext } from '../kit/page/page_context';
import { asText, type JsonMap } from '../util/parse';
import type { Arrived } from '../util/sure_request';

/** What the buyer reads: the backend's words, or these where it says nothing or was not heard. */
export const told = ({ reply }: Arrived<JsonMap, unknown>, otherwise: string): string =>
  asText(reply?.message) || otherwise;

/** Opens a `RequestDialog`, and tells what the backend said to what was sent from it. */
export async function askAndSend(page: PageRoute, dialog: ReactNode): Promise<void> {
  const told = await page.dialog<string>(() => dialog);
  if (told !== undefined && page.shown) showSnack(told);
}

/**
 * Asks before something is bought. It stays open until the request has arrived: what was typed is not
 * lost with the line, and nobody has to wonder whether to pay again.
 */
export function RequestDialog(props: {
  title: string;
  no?: string;
  yes: string;
  /** Answers what to tell the buyer. */
  send: () => Promise<string>;
  children: ReactNode;
}) {
  const layer = useContext(LayerContext);
  const send = async () => layer?.close(await props.send());
  return (
    <Dialog
      title={props.title}
      onSubmit={send}
      width={420}
      actions={
        <>
          <CancelButton label={props.no} onPress={() => layer?.close()} />
          <Button kind="text" submit>
            {props.yes}
          </Button>
        </>
      }
    >
      <Column gap={14}>{props.children}</Column>
    </Dialog>
  );
}
