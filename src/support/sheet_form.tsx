import './sheet_form.css';
import type { ReactNode } from 'react';
import { Form } from '../kit/fields/form';
import { useSending } from '../kit/fields/use_sending';
import { Button } from '../kit/look/button';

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
