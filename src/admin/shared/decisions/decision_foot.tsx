import type { ReactNode } from 'react';
import { Column, Row } from '../../../kit/look/layout';
import { Text } from '../../../kit/look/text';
import { useLoad } from '../../../kit/page/load';
import type { RecordMap } from '../../../util/parse';
import { CardWord } from './card_word';
import { decidedInLedger, decidedWords, type Kind } from './ledger_decision';
import { isOpen, type Place } from './payment_places';

interface Props {
  kind: Kind;
  place: Place;
  word: string;
  /** The two buttons. */
  children: ReactNode;
}

/** The foot of a payment's card: its two buttons or, just as high, what was decided. */
export function DecisionFoot({ kind, place, word, children }: Props) {
  const { row, answer } = place;
  return (
    <Column gap={10}>
      {/* Once the payment is decided, the reason for an earlier failure is no longer shown. */}
      {isOpen(place) && <CardWord>{word}</CardWord>}
      <div aria-live="polite">
        {isOpen(place) ? (
          <Row gap={10}>{children}</Row>
        ) : answer ? (
          <Made kind={kind} decided={answer} />
        ) : (
          <MadeElsewhere kind={kind} row={row} />
        )}
      </div>
    </Column>
  );
}

const Made = ({ kind, decided }: { kind: Kind; decided: string }) => (
  <Row minHeight={50} data-key="decided">
    <Text weight={600} color={decided === 'APPROVED' ? 'teal' : 'muted'}>
      {decidedWords(kind, decided)}
    </Text>
  </Row>
);

/**
 * Tells what was decided about a payment where this page doesn't know: somebody else has decided, or the
 * answer was lost.
 */
function MadeElsewhere({ kind, row }: { kind: Kind; row: RecordMap }) {
  const decided = useLoad(() => decidedInLedger(kind, row), [kind, row], { again: 'never' });
  return <Made kind={kind} decided={decided.value ?? ''} />;
}
