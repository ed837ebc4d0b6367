/*
 * Shows question texts with formulas, Bengali inside formulas, markup and broken input, as stems,
 * options and explanations. Questions loads the formula code and then pushes one of two pages.
 * QuestionSheet lists the hard cases and lets one type a text and see it rendered; LongExplanation
 * unfolds forty lines of formulas at once. Both draw their questions through the same Question
 * card.
 */
import { type ReactNode, useState } from 'react';
import { TextField } from '../src/kit/fields/text_field';
import { showSnack } from '../src/kit/layers/messenger';
import { Button, Pressable } from '../src/kit/look/button';
import { Card, Column, ResponsiveCenter, Row } from '../src/kit/look/layout';
import { Text } from '../src/kit/look/text';
import { Page } from '../src/kit/page/page';
import { usePage } from '../src/kit/page/page_context';
import { preloadFormulas } from '../src/question_text/formulas';
import { RichBody, RichLine } from '../src/question_text/rich_text';
import { bn } from '../src/util/digits';
import { Section } from './section';

export function Questions() {
  const page = usePage();
  // Waits for the formulas so that the page can draw them from its first render. A failed preload
  // is swallowed and the page opens all the same, so it must also cope without them.
  const open = async (sheet: ReactNode) => {
    await preloadFormulas().catch(() => {});
    void page.push(sheet);
  };
  return (
    <Section title="RichLine, RichBody">
      <Row gap={8} wrap>
        <Button fit small onPress={() => open(<QuestionSheet />)}>
          কঠিন প্রশ্ন
        </Button>
        <Button fit small onPress={() => open(<LongExplanation />)}>
          লম্বা ব্যাখ্যা
        </Button>
      </Row>
    </Section>
  );
}

/** A stem and its options. */
const QUESTIONS = [
  [
    'যদি $x^2-5x+6=0$ হয়, তবে $x$ এর মান কত?',
    '$2, 3$',
    '$\\frac{5\\pm\\sqrt{5^2-4\\times6}}{2}$',
    '$-2$ অথবা $-3$',
    'কোনোটিই নয়',
  ],
  [
    'এক লাইনের চেয়ে চওড়া: $ax^3+bx^2+cx+d=a(x-\\alpha)(x-\\beta)(x-\\gamma)+\\frac{1}{x+1}+\\frac{1}{x+2}+\\frac{1}{x+3}$।',
    '$\\left(\\frac{a+b+c+d+e+f+g+h}{2}\\right)^2+\\left(\\frac{a-b-c-d-e-f-g-h}{2}\\right)^2=0$',
    '$\\begin{pmatrix}1&2&3\\\\4&5&6\\\\7&8&9\\end{pmatrix}$ এর নির্ণায়ক $0$',
  ],
  [
    'সূত্রের ভেতরে বাংলা: $\\text{মোট লাভ} = \\text{বিক্রয়মূল্য} - \\text{ক্রয়মূল্য}$ এবং $v_\\text{গড়} = \\frac{\\text{দূরত্ব}}{\\text{সময়}}$',
    '$৫০\\text{ টাকা}$',
    '$x = ১২ + ৩$',
    '$\\text{১২}\\text{=}\\text{১০+২}$',
  ],
  [
    'হাতে লেখা বা অন্য জায়গা থেকে আনা: $sin 30° = 1/2$, $a≤b$, $△ABC$, $√16=4$, $∠A ≠ 90°$, $x\\to \\in fty$',
    '$lim_{x→0} \\frac{sin x}{x}$',
    '$2πr$ ⇒ $∑_{i=1}^{n} i$',
    '$\\int_0^{\\pi} \\sin x\\,dx$',
  ],
  [
    'ভাঙা সূত্র: $\\frac{1}{2$, $x^2^3$, $\\unknown{x}$, $50%$, $\\href{https://example.org}{লিংক}$, $\\href{https://example.org}{x}$',
    '$\\begin{matrix}1&2$',
    '\\$5 আর $ একা',
    '<b>HTML</b> &amp; <img src=x onerror=alert(1)> $<i>x</i>$',
  ],
  ['**মোটা**, *বাঁকা*, `code *x*` আর **মোটার মধ্যে $x^2$ ও *দুটোই***', '**বন্ধ হয়নি', '2*3*4'],
];

/**
 * Backslashes are doubled because this is a template literal: \\frac reaches the renderer as
 * \frac. The numbered list starts at 3, directly after a line of text, and one item is long enough
 * to wrap. The sheet renders this text twice, in full and cut to two lines.
 */
const EXPLANATION = `# সমাধান
ধরি, ক্রয়মূল্য $x$ টাকা।
তাহলে বিক্রয়মূল্য $x + \\frac{25x}{100} = \\frac{5x}{4}$ টাকা।

প্রশ্নমতে:
3. $\\frac{5x}{4} = 500$
4. বা, $5x = 2000$, যেখানে দুই পক্ষকে $4$ দিয়ে গুণ করা হয়েছে, তাই লাইনটি একটু লম্বা
5. $\\therefore x = 400$

- **মনে রাখুন:** লাভ $= \\text{বিক্রয়মূল্য} - \\text{ক্রয়মূল্য}$
- $\\sqrt{a^2+b^2} \\neq a+b$`;

/**
 * The index goes into each line's formulas, so the forty lines hold different ones and a drawing
 * made for one line cannot serve for the next. Index 0 gives step 1 with x_0, index 39 gives step
 * 40 with x_39.
 */
const LONG_EXPLANATION = Array.from(
  { length: 40 },
  (_, at) =>
    `ধাপ ${bn(at + 1)}: $x_{${at}} = \\frac{-b\\pm\\sqrt{b^2-4ac}}{2a}+${at}$ বসিয়ে পাই, $\\sum_{i=1}^{${at}} i^2 = ${at * 7}$।`,
).join('\n');

/**
 * The first text is the stem and the rest are options; an empty list gives an empty stem and no
 * options. Options are keyed by their own text, so they must differ within a question, just as
 * stems must differ within the sheet.
 */
function Question({ texts: [stem = '', ...options] }: { texts: string[] }) {
  return (
    <Card gap={10}>
      <RichLine text={stem} size={16} weight={600} height={1.35} />
      {options.map((option) => (
        <Pressable
          key={option}
          onPress={() => showSnack('বেছে নেওয়া হলো')}
          padding={12}
          border="hairline"
          radius={10}
        >
          <Row gap={8}>
            <RichLine text={option} size={15} grow />
          </Row>
        </Pressable>
      ))}
    </Card>
  );
}

/** Stems, options and explanations as people really write them. */
function QuestionSheet() {
  // The field and the preview under it share this state, so half-typed formulas are rendered on
  // each keystroke.
  const [own, setOwn] = useState('$E = mc^2$');
  return (
    <Page title="কঠিন প্রশ্ন">
      <ResponsiveCenter maxWidth={760} padding={16}>
        <Column gap={16}>
          {QUESTIONS.map((texts) => (
            <Question key={texts[0]} texts={texts} />
          ))}
          <Card gap={10}>
            <RichBody text={EXPLANATION} size={14.5} height={1.65} />
          </Card>
          <Card gap={10}>
            <Text color="muted">দুই লাইনে কাটা</Text>
            <RichLine text={EXPLANATION} size={13.5} weight={600} lines={2} />
          </Card>
          <Card gap={10}>
            <TextField label="নিজে লিখুন" value={own} onChange={setOwn} lines={3} />
            <RichBody text={own} size={14} height={1.6} />
          </Card>
        </Column>
      </ResponsiveCenter>
    </Page>
  );
}

function LongExplanation() {
  // The explanation is mounted when opened and dropped when closed, so its forty lines are
  // rendered anew each time, under a question that stays in place.
  const [open, setOpen] = useState(false);
  return (
    <Page title="লম্বা ব্যাখ্যা">
      <ResponsiveCenter maxWidth={760} padding={16}>
        <Column gap={16}>
          <Question texts={QUESTIONS[0]!} />
          <Button kind="outlined" onPress={() => setOpen(!open)}>
            ব্যাখ্যা
          </Button>
          {open && <RichBody text={LONG_EXPLANATION} size={13} height={1.6} />}
        </Column>
      </ResponsiveCenter>
    </Page>
  );
}
