import './question_preview.css';
import { useDeferredValue, useEffect, useLayoutEffect, useRef, useState } from 'react';
import { useValue } from '../../../kit/look/use_value';
import { CrashBoundary } from '../../../kit/page/crash_card';
import { Filling, STRETCH, stretches, useLook } from '../../../kit/page/filling';
import type { Value } from '../../../util/value';
import { type ParsedQuestion, placeLabel, placeOf, type TopicHint } from './parsed_question';
import { QuestionPreview } from './question_preview';

interface Props {
  questions: readonly Value<ParsedQuestion>[];
  hints: readonly TopicHint[];
  onChange: (question: Value<ParsedQuestion>, part: Partial<ParsedQuestion>) => void;
}

/** All questions of a file. They are drawn little by little, so that a thousand of them hold up nobody. */
export function QuestionPreviews({ questions, onChange, ...props }: Props) {
  // A heading's topic is shown on hundreds of cards, which may follow a little later.
  const hints = useDeferredValue(props.hints);
  // The first cards fill the screen; the others are drawn once those are there.
  const begun = useDeferredValue(questions.length, Math.min(questions.length, STRETCH));
  const list = useRef<HTMLDivElement>(null);
  const [keys] = useState(() => questions.map((_, index) => String(index)));
  const [filling] = useState(() => new Filling<true>(keys, true));

  useLayoutEffect(() => filling.follow(list.current!), [filling]);
  const isComplete = begun === questions.length;
  useEffect(() => {
    if (isComplete) void filling.show(keys, true);
    return () => filling.stop();
  }, [filling, keys, isComplete]);

  return (
    <div ref={list}>
      {stretches(begun).map((stretch) => (
        <div key={stretch[0]} className="import-stretch">
          {stretch.map((index) => (
            <Card
              key={index}
              index={index}
              question={questions[index]!}
              hints={hints}
              filling={filling}
              onChange={onChange}
            />
          ))}
        </div>
      ))}
    </div>
  );
}

interface CardProps extends Pick<Props, 'hints' | 'onChange'> {
  index: number;
  question: Value<ParsedQuestion>;
  filling: Filling<true>;
}

/** Subscribes to its own question, so that a change draws one card anew, not hundreds. */
function Card({ index, question, hints, filling, onChange }: CardProps) {
  const now = useValue(question);
  const isDrawn = useLook(filling, String(index));
  const place = placeOf(hints, now.topicHint);
  return (
    <article className="import-card" aria-label={`প্রশ্ন ${index + 1}`} data-at={index}>
      <div
        className="import-question"
        data-off={!now.isWanted || undefined}
        data-warned={now.warnings.length > 0 || undefined}
      >
        {isDrawn && (
          <CrashBoundary>
            <QuestionPreview
              question={now}
              place={place && placeLabel(place)}
              onChange={(part) => onChange(question, part)}
            />
          </CrashBoundary>
        )}
      </div>
    </article>
  );
}
