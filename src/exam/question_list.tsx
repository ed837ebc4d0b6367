import './question_list.css';
import {
  Fragment,
  type ReactNode,
  useDeferredValue,
  useEffect,
  useLayoutEffect,
  useRef,
  useState,
} from 'react';
import { useValue } from '../kit/look/use_value';
import { Filling, STRETCH, stretches, useLook } from '../kit/page/filling';
import { preloadTexts } from '../question_text/formulas';
import type { Answers } from './answers';
import { ExamQuestion, type ExamQuestionProps, type Look } from './exam_question';
import { glideTo } from './glide';
import type { Option, Question } from './questions';
import { SectionHeading } from './section_heading';
import { type Section, sectionOf } from './sections';

interface QuestionListProps {
  questions: readonly Question[];
  answers: Answers;
  sections: readonly Section[];
  /** Index of the section that takes answers. */
  current: number;
  /** True while no card takes answers or marks. */
  closed: boolean;
  /** Bubbles in place of the options' texts. */
  omr: boolean;
  examEventId: number;
  onPick: (index: number, option: Option) => void;
  onMark: (index: number) => void;
  jumper: Jumper;
  /** What follows the last card. */
  foot?: ReactNode;
}

/** All cards under their sections' headings. It scrolls with the page that it stands on. */
export function QuestionList(props: QuestionListProps) {
  const { questions, answers, sections, current, jumper } = props;
  const look = props.omr ? 'bubbles' : 'rows';
  // The first stretch fills the screen; the others follow when it is there.
  const begun = useDeferredValue(questions.length, Math.min(questions.length, STRETCH));
  const list = useRef<HTMLDivElement>(null);
  const [keys] = useState(() => questions.map((_, index) => String(index)));
  const [filling] = useState(() => new Filling<Look>(keys, look));

  useLayoutEffect(() => filling.follow(list.current!), [filling]);
  const complete = begun === questions.length;
  useEffect(() => {
    if (complete) void filling.show(keys, look);
    return () => filling.stop();
  }, [filling, keys, look, complete]);
  useEffect(() => jumper.serve((index) => void jump(filling, index)), [jumper, filling]);

  return (
    <div ref={list} className="exam-list">
      {stretches(begun).map((stretch) => (
        <div key={stretch[0]} className="exam-stretch">
          {stretch.map((index) => {
            const at = sectionOf(sections, index);
            const section = sections[at];
            return (
              <Fragment key={index}>
                {section?.start === index && (
                  <SectionHeading
                    section={section}
                    state={at === current ? 'now' : at < current ? 'over' : 'later'}
                  />
                )}
                <Card
                  index={index}
                  question={questions[index]!}
                  answers={answers}
                  filling={filling}
                  editable={!section || at === current}
                  closed={props.closed}
                  examEventId={props.examEventId}
                  onPick={props.onPick}
                  onMark={props.onMark}
                />
              </Fragment>
            );
          })}
        </div>
      ))}
      {props.foot}
    </div>
  );
}

type CardProps = Omit<ExamQuestionProps, 'state' | 'look'> & {
  answers: Answers;
  filling: Filling<Look>;
};

/** Listens to its own question, so that a tap redraws one card among hundreds. */
function Card({ answers, filling, ...card }: CardProps) {
  const state = useValue(answers.cards[card.index]!);
  const look = useLook(filling, String(card.index));
  return <ExamQuestion {...card} state={state} look={look} />;
}

/** Brings a question into view for whoever stands outside the list. */
export class Jumper {
  #jump: ((index: number) => void) | null = null;

  /** Lets the list on the page do the jumps, until the returned function is called. */
  serve(jump: (index: number) => void): () => void {
    this.#jump = jump;
    return () => {
      this.#jump = null;
    };
  }

  jumpTo(index: number): void {
    this.#jump?.(index);
  }
}

async function jump(filling: Filling<Look>, index: number): Promise<void> {
  const card = filling.card(String(index));
  const view = card?.closest<HTMLElement>('.k-scroll');
  if (!card || !view) return;
  // Whoever uses the keyboard goes on from this card.
  card.focus({ preventScroll: true });
  await Promise.all([index, index + 1, index - 1].map((near) => filling.fill(String(near))));
  await glideTo(card, view);
}

/** Fetches what the questions' formulas need, if they have any. Never fails. */
export const preloadQuestions = (questions: readonly Question[]): Promise<void> =>
  preloadTexts(questions.flatMap(({ stem, options }) => [stem, ...options.map((o) => o.text)]));
