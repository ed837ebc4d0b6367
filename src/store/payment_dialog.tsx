import { TextField } from '../kit/fields/text_field';
import { useDraft } from '../kit/fields/use_draft';
import { Text } from '../kit/look/text';
import { NoNumber, usePayee } from '../widgets/payment/payee';
import { PayeeCard } from '../widgets/payment/payee_card';
import { RequestDialog } from './request_dialog';

/** What tells one payment by mobile money from all others. */
export interface Payment {
  sender: string;
  txnId: string;
}

/** Asks for a payment that was made outside the client: where it goes, and which one it was. */
export function PaymentDialog(props: {
  title: string;
  /** How it works. */
  text: string;
  /** Behind the payee's number. */
  payeeNote?: string;
  sender: { label: string; inputMode?: 'tel' };
  txnLabel: string;
  /** Answers what to tell the buyer. */
  send: (payment: Payment) => Promise<string>;
}) {
  const { sender } = props;
  const { number, onRetry } = usePayee();
  const [payment, set] = useDraft<Payment>(() => ({ sender: '', txnId: '' }));
  const send = () => props.send({ sender: payment.sender.trim(), txnId: payment.txnId.trim() });
  return (
    <RequestDialog title={props.title} yes="অনুরোধ পাঠান" send={send}>
      <Text height={1.55}>{props.text}</Text>
      {(number !== '' || onRetry) && (
        <PayeeCard number={number} label="নম্বর">
          {number === '' ? (
            <NoNumber onRetry={onRetry} />
          ) : (
            <Text size={17} weight={700} selectable grow>
              {number === null ? ' ' : `📱 ${number}${props.payeeNote ?? ''}`}
            </Text>
          )}
        </PayeeCard>
      )}
      <TextField {...sender} value={payment.sender} onChange={set('sender')} />
      <TextField
        label={props.txnLabel}
        autoCapitalize="characters"
        value={payment.txnId}
        onChange={set('txnId')}
      />
    </RequestDialog>
  );
}
