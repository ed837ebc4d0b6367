import { Empty } from '../../kit/look/empty';
import './card_list.css';
import { type ReactNode, useEffect, useLayoutEffect, useRef, useState } from 'react';
import { CrashBoundary } from '../../kit/page/crash_card';
import { Filling, useLook } from '../../kit/page/filling';
import { bn } from '../../util/digits';
import { asText, type JsonMap } from '../../util/parse';

interface Props<Q extends JsonMap> {
  questions: readonly Q[];
  filter?: Filter<Q>;
  /** How many cards are in sight when the list appears, where it is not a screenful. */
  first?: number;
  children: (question: Q) => ReactNode;
}

interface Filter<Q> {
  /**
   * What was chosen or typed, for a page that is one long list: each change of it leads back to the
   * first card.
   */
  by?: string;
  /** The others are only hidden: what was done on their cards is not lost. */
  isWanted: (question: Q) => boolean;
  /** Said when no question is wanted. */
  nothing?: string;
}

/** Cards of a long paper. They are drawn little by little, so that no phone stands still. */
export function CardList<Q extends JsonMap>({ questions, filter, first, children }: Props<Q>) {
  const list = useRef<HTMLDivElement>(null);
  const keys = keysOf(questions);
  const [filling] = useState(() => new Filling<true>(keys, true, first));
  const isWanted = filter?.isWanted ?? (() => true);
  const by = filter?.by;

  useLayoutEffect(() => filling.follow(list.current!), [filling]);
  useEffect(() => {
    void filling.show(keysOf(questions), true);
    return () => filling.stop();
  }, [filling, questions]);
  useLayoutEffect(() => {
    if (by !== undefined) toFirst(list.current!);
  }, [by]);

  return (
    <div ref={list} className="question-cards" data-filtered={by !== undefined || undefined}>
      {questions.map((question, at) => (
        <Card
          key={keys[at]}
          at={keys[at]!}
          question={question}
          filling={filling}
          hidden={!isWanted(question)}
          content={children}
        />
      ))}
      {filter?.nothing && !questions.some(isWanted) && <Empty>{filter.nothing}</Empty>}
    </div>
  );
}

/** Leads back to where the list begins, below what stays at the top of the page. */
function toFirst(list: HTMLElement): void {
  const scroller = list.closest('.k-scroll')!;
  const start = list.offsetTop - Number.parseFloat(getComputedStyle(list).scrollMarginTop);
  scroller.scrollTop = Math.min(scroller.scrollTop, start);
}

/** What tells questions apart, also when some are added or go; their places, where ids don't. */
function keysOf(questions: readonly JsonMap[]): string[] {
  const keys = questions.map(({ id, question_id }) => asText(id ?? question_id));
  return keys.map((key, at) => (key && keys.indexOf(key) === at ? key : `at ${at}`));
}

interface CardProps<Q extends JsonMap> {
  at: string;
  question: Q;
  filling: Filling<true>;
  hidden: boolean;
  content: Props<Q>['children'];
}

function Card<Q extends JsonMap>({ at, question, filling, hidden, content }: CardProps<Q>) {
  const isDrawn = useLook(filling, at);
  return (
    <article
      className="question-card"
      // Of a card off the screen, people who hear the page hear nothing but this.
      aria-label={`প্রশ্ন ${bn(question.index)}`}
      data-at={at}
      hidden={hidden}
      aria-hidden={hidden || undefined}
    >
      {isDrawn && <CrashBoundary>{content(question)}</CrashBoundary>}
    </article>
  );
}
