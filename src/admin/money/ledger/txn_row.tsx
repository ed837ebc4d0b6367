/*
 * Draws one payment as a card: what it was for, its amount and state, who paid, and for a removed
 * one the reason. `is_deleted` governs much of the look: it strikes the amount, mutes the colours,
 * swaps the remove button for the restore button and adds the note. The tag still names the
 * payment's status then, so one can see what a restore would bring back. The card keeps no state
 * and leaves both actions to its parent.
 */
import { Phone, PhoneOutgoing, ReceiptText, Trash2, Undo2 } from 'lucide-react';
import type { Color } from '../../../kit/look/box';
import { IconButton } from '../../../kit/look/button';
import { Box, Card, Column, Row } from '../../../kit/look/layout';
import { Text } from '../../../kit/look/text';
import { Tinted } from '../../../kit/look/tinted';
import { spacedMoney } from '../../../util/money';
import { asFlag, asId, asMap, asText, type JsonMap } from '../../../util/parse';
import { StudentProfileButton } from '../../shared/accounts/student_profile_button';
import { CopyField } from '../../shared/copy_field';
import { CardWord } from '../../shared/decisions/card_word';
import { sentFigure } from '../../shared/figures';
import { Tag } from '../../shared/tag';

/**
 * The keys are typed `unknown` because a status comes unchecked out of the record and can then be
 * looked up as it is.
 */
const STATES = new Map<unknown, [string, Color]>([
  ['APPROVED', ['অনুমোদিত', 'teal']],
  ['REJECTED', ['বাতিল', 'red']],
]);

interface Props {
  row: JsonMap;
  /**
   * Text for the foot of the card, supplied by the parent.
   */
  word: string;
  onRemove: () => Promise<unknown>;
  onRestore: () => Promise<unknown>;
}

/** One payment. Taken out of the ledger it stays, struck through, and can be put back. */
export function TxnRow({ row, word, onRemove, onRestore }: Props) {
  // Whatever isn't in the map is shown as waiting, in amber: 'PENDING', but also a missing status
  // or one that is spelt differently.
  const [state, color] = STATES.get(row.status) ?? ['অপেক্ষমাণ', 'amber'];
  const isGone = asFlag(row.is_deleted);
  // Null means the row can't be addressed on the server, so neither button is drawn. The parents
  // rely on this when they write `asId(row.row_id)!`.
  const id = asId(row.row_id);
  // The two buttons have different keys, so React mounts a new one when a payment changes sides,
  // instead of reusing the old one with whatever state it holds.
  return (
    <Card
      gap={10}
      padding={[10, 6, 12, 14]}
      data-key={`txn-${asText(row.kind)}-${asText(row.row_id)}`}
    >
      <Row gap={8} align="start">
        <Row gap={[4, 8]} wrap grow padding={[4, 0, 0, 0]}>
          {asText(row.kind_label) && <Tag color="gold">{asText(row.kind_label)}</Tag>}
          <Text heading={3} lines={2} color={isGone ? 'muted' : undefined}>
            {asText(row.target) || '—'}
          </Text>
        </Row>
        <Column align="end" gap={6} padding={[4, 0, 0, 0]}>
          <Text mono size={15} strike={isGone} color={isGone ? 'muted' : undefined} whole>
            {spacedMoney(sentFigure(row.amount))}
          </Text>
          <Tag color={isGone ? 'muted' : color}>{state}</Tag>
        </Column>
        {id !== null &&
          (isGone ? (
            <IconButton
              key="restore"
              icon={<Undo2 size={20} />}
              label="ফিরিয়ে আনুন"
              color="teal"
              onPress={onRestore}
            />
          ) : (
            <IconButton
              key="remove"
              icon={<Trash2 size={20} />}
              label="খাতা থেকে সরান"
              color="muted"
              onPress={onRemove}
            />
          ))}
      </Row>
      <Buyer row={row} />
      {isGone && <DeletedNote row={row} />}
      <CardWord>{word}</CardWord>
    </Card>
  );
}

/** When it was paid. For a course also the payment's number, by which missing seats are added. */
const dateLine = ({ kind, row_id, date_label }: JsonMap): string =>
  [asText(date_label), kind === 'COURSE' && `#${asText(row_id)}`].filter(Boolean).join(' • ');

/** Who paid, and what to compare with the account. */
function Buyer({ row }: { row: JsonMap }) {
  const { id, name, mobile } = asMap(row.user);
  // Trimming makes a value of nothing but spaces empty, so its field is left out and the profile
  // button gets null for the sender's number.
  const [sender, txn] = [asText(row.sender_number).trim(), asText(row.txn_id).trim()];
  // Name and mobile keep their place with a placeholder when they are missing, while the sender's
  // number and the transaction id appear only if there is one.
  return (
    <Row gap={8} align="end">
      <Column grow gap={4}>
        <Row gap={[2, 12]} wrap>
          <CopyField value={name} label="নাম" placeholder="—" />
          <CopyField value={mobile} label="মোবাইল" icon={Phone} placeholder="নম্বর নেই" />
          {sender && (
            <CopyField value={sender} label="প্রেরকের নম্বর" icon={PhoneOutgoing} placeholder="—" />
          )}
          {txn && <CopyField value={txn} label="TrxID" icon={ReceiptText} placeholder="—" />}
        </Row>
        <Text note>{dateLine(row)}</Text>
      </Column>
      <StudentProfileButton userId={asId(id)} senderNumber={sender || null} />
    </Row>
  );
}

/** Why a payment counts nowhere, and who says so. */
function DeletedNote({ row }: { row: JsonMap }) {
  // Either part may be missing. An empty name with the label "Admin" gives just "Admin", without a
  // stray dot, and if both are empty the line is left out. A missing reason, by contrast, is shown
  // as a dash.
  const by = [row.deleted_by_name, row.deleted_label].map((part) => asText(part).trim());
  return (
    <Box padding={[4, 8, 0, 0]}>
      <Tinted tone="red" icon={<Trash2 size={15} />} headline="মুছে ফেলা — হিসাবে ধরা হয়নি">
        <Text size={13.5}>{`কারণ: ${asText(row.delete_note) || '—'}`}</Text>
        {by.some(Boolean) && <Text note>{by.filter(Boolean).join(' • ')}</Text>}
      </Tinted>
    </Box>
  );
}
