import './sheet_form.css';
import { type ReactNode, useState } from 'react';
import { Api } from '../api/api';
import { Button } from '../kit/button';
import { Form } from '../kit/form';
import { showSnack } from '../kit/messenger';

/** Fields in a sheet that are sent together. A failure is told, and everything typed stays. */
export function SheetForm({
  onSend,
  children,
}: {
  onSend: () => Promise<void>;
  children: ReactNode;
}) {
  const [busy, setBusy] = useState(false);
  const send = async () => {
    setBusy(true);
    await onSend().catch((failure) => showSnack(Api.errorMessage(failure)));
    setBusy(false);
  };
  return (
    <div className="sheet-form">
      <Form onSubmit={send}>
        {children}
        <div className="sheet-form-foot">
          <Button submit busy={busy}>
            পাঠান
          </Button>
        </div>
      </Form>
    </div>
  );
}
