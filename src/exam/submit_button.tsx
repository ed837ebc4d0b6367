import { Check } from 'lucide-react';
import { useDeferredValue } from 'react';
import { Button } from '../kit/look/button';
import { useValue } from '../kit/look/use_value';
import { Value } from '../util/value';
import type { Answers } from './answers';

interface SubmitButtonProps {
  /** None while there are no questions: then there is nothing to hand in. */
  answers: Answers | null;
  busy: boolean;
  onPress: () => void;
}

/** Floats over the questions and counts the answers. */
export function SubmitButton({ answers, busy, onPress }: SubmitButtonProps) {
  // The card that was tapped is drawn first: the student waits for that.
  const answered = useDeferredValue(useValue(answers?.count ?? NONE));
  return (
    <Button
      kind="brand"
      fit
      icon={<Check size={20} />}
      busy={busy}
      disabled={!answers}
      onPress={onPress}
    >
      {`জমা দিন (${answered}/${answers?.cards.length ?? 0})`}
    </Button>
  );
}

const NONE = new Value(0);
