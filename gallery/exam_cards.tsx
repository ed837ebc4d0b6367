/*
 * Two buttons each build a set of generated questions, preload it and push a page that lays it out
 * as an exam paper. The page holds one Answers and one Jumper: the palette and the question list
 * both get the Answers, while a press on the palette goes through the Jumper to the list. The
 * switches at the foot of the list feed its `omr` and `closed` flags.
 */
import { useState } from 'react';
import { Answers } from '../src/exam/answers';
import { ClockChip } from '../src/exam/clock_chip';
import { Palette } from '../src/exam/palette';
import { Jumper, preloadQuestions, QuestionList } from '../src/exam/question_list';
import type { Question } from '../src/exam/questions';
import { type Section as ExamSection, readSections } from '../src/exam/sections';
import { Switch } from '../src/kit/fields/switch';
import { Button } from '../src/kit/look/button';
import { Row } from '../src/kit/look/layout';
import { Page } from '../src/kit/page/page';
import { usePage } from '../src/kit/page/page_context';
import { Value } from '../src/util/value';
import { Section } from './section';

export function ExamCards() {
  const page = usePage();
  const open = async (count: number, sections: readonly ExamSection[]) => {
    const questions = paper(count);
    // The push waits for the preload, so a preload that fails leaves the gallery on screen.
    await preloadQuestions(questions);
    void page.push(<Paper questions={questions} sections={sections} />);
  };
  return (
    <Section title="Exam cards">
      <Row gap={8} wrap>
        <Button fit small onPress={() => open(9, SECTIONS)}>
          সব অবস্থা
        </Button>
        <Button fit small onPress={() => open(200, [])}>
          ২০০ প্রশ্ন
        </Button>
      </Row>
    </Section>
  );
}

function Paper(props: { questions: readonly Question[]; sections: readonly ExamSection[] }) {
  const { questions, sections } = props;
  // The initializer form runs once per mount. A plain `new Answers(questions)` in the render would
  // lose the picks whenever a switch redraws the page.
  const [answers] = useState(() => new Answers(questions));
  const [jumper] = useState(() => new Jumper());
  const [omr, setOmr] = useState(false);
  const [closed, setClosed] = useState(false);
  // The list reports positions, but Answers is called with question ids. The fallback 0 matches no
  // question, as the ids from `paper` begin at 2.
  const id = (index: number) => questions[index]?.id ?? 0;
  return (
    <Page title="মডেল টেস্ট" actions={<ClockChip remaining={TIME} />}>
      <Palette answers={answers} onJump={(index) => jumper.jumpTo(index)} />
      <QuestionList
        questions={questions}
        answers={answers}
        sections={sections}
        current={1}
        closed={closed}
        omr={omr}
        examEventId={1}
        onPick={(index, option) => answers.pick(id(index), option.id ?? 0)}
        onMark={(index) => answers.toggleMark(id(index))}
        jumper={jumper}
        foot={
          <>
            <Switch label="OMR ভিউ" on={omr} onChange={setOmr} />
            <Switch label="জমা হচ্ছে" on={closed} onChange={setClosed} />
          </>
        }
      />
    </Page>
  );
}

const TIME = new Value(3599);

/**
 * The counts add up to 2 + 5 + 2 = 9, the size of the paper these sections are opened with. Change
 * both together.
 */
const SECTIONS = readSections([
  { name: 'বাংলা', count: 2, duration_mins: 10 },
  { name: 'গণিত ও মানসিক দক্ষতা', count: 5, duration_mins: 20 },
  { name: 'সাধারণ জ্ঞান', count: 2, duration_mins: 10 },
]);

/** Two formulas in each stem, one in each option, no two alike: nothing to draw twice. */
function paper(count: number): Question[] {
  return Array.from({ length: count }, (_, at) => {
    // Counting from 2 keeps the base of the logarithm away from 1. It also spaces the option ids:
    // question 2 has options 20 to 23 and question 3 has 30 to 33, so no two collide.
    const n = at + 2;
    return {
      id: n,
      stem: `যদি $x^2 - ${n}x + \\frac{${n}}{4} = 0$ সমীকরণের মূলদ্বয় $\\alpha_{${n}}, \\beta_{${n}}$ হয়, তবে নিচের কোনটি সঠিক?`,
      options: [
        `$\\sqrt{${n}} + \\frac{1}{${n}}$`,
        `$\\alpha^2 + \\beta^2 = ${n * n}$`,
        `$\\log_{${n}} ${n * n} = 2$ এবং মূলদ্বয় বাস্তব`,
        `$\\sum_{k=1}^{${n}} k^2$`,
      ].map((text, place) => ({ id: n * 10 + place, text })),
    };
  });
}
