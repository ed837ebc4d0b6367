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
  /** The two answers, in one line. */
  children: ReactNode;
}

/** The foot of a payment's card: its two answers or, as high as they are, what was decided. */
export function DecisionFoot({ kind, place, word, children }: Props) {
  const { row, answer } = place;
  return (
    <Column gap={10}>
      {/* Why the last press came to nothing is no news once it is decided. */}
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

/** Somebody else was quicker, or the answer to who decided it was lost. */
function MadeElsewhere({ kind, row }: { kind: Kind; row: RecordMap }) {
  const decided = useLoad(() => decidedInLedger(kind, row), [kind, row], { again: 'never' });
  return <Made kind={kind} decided={decided.value ?? ''} />;
}
