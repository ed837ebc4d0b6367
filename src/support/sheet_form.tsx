import './sheet_form.css';
import type { ReactNode } from 'react';
import { Button } from '../kit/button';
import { Form } from '../kit/form';
import { useSending } from '../kit/use_sending';

/** Fields in a sheet that are sent together. A failure is told, and everything typed stays. */
export function SheetForm({
  onSend,
  children,
}: {
  onSend: () => Promise<void>;
  children: ReactNode;
}) {
  const [busy, send] = useSending();
  return (
    <div className="sheet-form">
      <Form onSubmit={() => send(onSend)}>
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
