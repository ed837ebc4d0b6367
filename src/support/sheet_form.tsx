import './sheet_form.css';
import type { ReactNode } from 'react';
import { Form } from '../kit/fields/form';
import { Button } from '../kit/look/button';

/** Fields in a sheet that are sent together. A failure is told, and everything typed stays. */
export function SheetForm({
  onSend,
  children,
}: {
  onSend: () => Promise<void>;
  children: ReactNode;
}) {
  return (
    <div className="sheet-form">
      <Form onSubmit={onSend}>
        {children}
        <div className="sheet-form-foot">
          <Button submit>পাঠান</Button>
        </div>
      </Form>
    </div>
  );
}
