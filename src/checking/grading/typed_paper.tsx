/*
 * Lists a script's questions as plain text, with the prompts on the `q` tab and the model answers
 * on the other. Entries that hold no question map, or no text for the chosen tab, are dropped
 * before anything is drawn. When none are left, the notice that belongs to the tab takes the place
 * of the list.
 */
import { Column } from '../../kit/look/layout';
import { Text } from '../../kit/look/text';
import { asList, asMap, asText, isMap } from '../../util/parse';
import { markText } from '../../widgets/scripts/mark_text';
import type { PaperTab } from './grading';

const NONE: Record<PaperTab, string> = {
  q: 'প্রশ্নপত্রের ফাইল দেওয়া হয়নি।\nঅ্যাডমিন পরীক্ষার "লিখিত" পাতায় প্রশ্নপত্র (PDF/ছবি) দিলে এখানে দেখাবে।',
  a: 'উত্তরপত্র দেওয়া হয়নি।\nঅ্যাডমিন পরীক্ষার "লিখিত" পাতায় উত্তরপত্র (PDF/ছবি) দিলে এখানে দেখাবে।',
};

/** The questions, or their model answers, as they were typed: for exams without such files. */
export function TypedPaper({ answers, tab }: { answers: unknown; tab: PaperTab }) {
  // The trimmed text decides whether a question appears, so one with a prompt but no model answer
  // shows on `q` and is absent on `a`. Headings carry the marks on `q` alone, where a missing
  // `marks_max` counts as 0.
  const texts = asList(answers)
    .map((answer) => asMap(answer).question)
    .filter(isMap)
    .map((question) => ({
      head: `প্রশ্ন ${asText(question.order)}`,
      marks: tab === 'q' ? ` · ${markText(question.marks_max ?? 0)} নম্বর` : '',
      text: asText(tab === 'q' ? question.prompt : question.model_answer).trim(),
    }))
    .filter(({ text }) => text);
  if (texts.length === 0) {
    return (
      <Column justify="center" grow padding={24}>
        <Text align="center" color="muted">
          {NONE[tab]}
        </Text>
      </Column>
    );
  }
  return (
    <div className="paper-pane-texts">
      <Column gap={14}>
        {texts.map(({ head, marks, text }, index) => (
          // biome-ignore lint/suspicious/noArrayIndexKey: the questions of one script never change places
          <Column key={index} gap={4}>
            <Text weight={700}>{head + marks}</Text>
            <Text selectable>{text}</Text>
          </Column>
        ))}
      </Column>
    </div>
  );
}
