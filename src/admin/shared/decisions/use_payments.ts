import { useEffect, useRef, useState } from 'react';
import { showSnack } from '../../../kit/layers/messenger';
import type { Load } from '../../../kit/page/load';
import { errorMessage } from '../../../util/failure';
import { asMap, asText, type RecordMap } from '../../../util/parse';
import { surely } from '../../../util/surely';
import { decidedInLedger, decidedWords, type Kind } from './ledger_decision';
import { type Answer, inTheirPlaces, isOpen, type Place } from './payment_places';
import { useAsShown } from './use_as_shown';

interface Decision {
  answer: Answer;
  send: () => Promise<unknown>;
  /** What is sent besides the answer, such as the amount. With another amount it counts as another decision. */
  said?: unknown;
}

export interface Payments {
  places: readonly Place[];
  /** How many still wait. */
  waiting: number;
  word: (row: RecordMap) => string;
  /**
   * Sends a decision. Answers false where nothing was sent, as the payment has changed since it was shown.
   * Fails where nobody knows whether it has worked.
   */
  decide: (row: RecordMap, decision: Decision) => Promise<boolean>;
  /** Sends a decision by a button on the card, which then shows a failure. */
  press: (row: RecordMap, decision: Decision) => Promise<unknown>;
}

/** The payments that wait for a decision, and those that were decided since, each in its place. */
export function usePayments(props: {
  of: Load<RecordMap[]>;
  kind: Kind;
  /** The facts that a payment is decided by: buyer, product, amount, and what it is found by in the account. */
  facts: (row: RecordMap) => unknown;
}): Payments {
  const { of, kind } = props;
  const { value } = of;
  const shown = useAsShown({
    ...props,
    name: kind,
    rows: (list) => list,
    idOf: ({ id }) => id,
    whose: ({ user }) => asText(asMap(user).name),
    stands: (list) => list.length > 0,
  });
  const [places, setPlaces] = useState<readonly Place[]>([]);
  const [known, setKnown] = useState<RecordMap[]>();
  if (value && value !== known) {
    setKnown(value);
    setPlaces(inTheirPlaces(places, value));
  } else if (value?.length === 0 && places.length > 0 && !places.some(({ sends }) => sends)) {
    setPlaces([]);
  }
  const change = (id: number, part: Partial<Place>) =>
    setPlaces((now) => now.map((place) => (place.row.id === id ? { ...place, ...part } : place)));

  // After the last decision all cards disappear: only then is there room for a message.
  const last = useRef('');
  const isEmpty = places.length === 0;
  // biome-ignore lint/correctness/useExhaustiveDependencies: with each new list the last decision is an old one
  useEffect(() => {
    if (isEmpty && last.current) showSnack(last.current);
    last.current = '';
  }, [value, isEmpty]);

  /** Answers the decision, or undefined where nothing was sent, as the payment has changed. */
  const send = async (row: RecordMap, decision: Decision): Promise<Answer | undefined> => {
    if (!(await shown.isStill(row))) return;
    const { answer, said } = decision;
    await surely(
      `${kind} ${row.id} ${answer} ${JSON.stringify(said)}`,
      decision.send,
      () => decidedInLedger(kind, row),
      (decided) => decided === answer,
    );
    last.current = decidedWords(kind, answer);
    return answer;
  };
  const decide = async (row: RecordMap, decision: Decision) => {
    change(row.id, { sends: true });
    const end = send(row, decision);
    const answer = await end.catch(() => undefined);
    change(row.id, { answer, sends: false });
    return (await end) !== undefined;
  };
  return {
    places,
    waiting: places.filter(isOpen).length,
    word: shown.word,
    decide,
    press: (row, decision) =>
      decide(row, decision).catch((failure) => shown.say(row, errorMessage(failure))),
  };
}
