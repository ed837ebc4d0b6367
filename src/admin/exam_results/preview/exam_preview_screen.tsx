/*
 * Loads one exam and shows it read-only: a summary box, then a card for each question. A single
 * reply feeds both, its `event` going to the summary and its `items` to the cards. The exam's id
 * is all that the screen needs, so it is also all that is saved for opening the screen again.
 */
import { ExamsDeskApi } from '../../../api/desks/exams_calls';
import { Column, ResponsiveCenter } from '../../../kit/look/layout';
import { Text } from '../../../kit/look/text';
import { Loaded, useLoad } from '../../../kit/page/load';
import { LongList } from '../../../kit/page/long_list';
import { Page } from '../../../kit/page/page';
import type { SavedArgs } from '../../../resume/resumable';
import { asList, asMap, asText, type JsonMap } from '../../../util/parse';
import { NoteBox } from '../../shared/note_box';
import { PreviewQuestion } from './preview_question';

interface Props {
  id: number;
}

/** An exam as a whole, to be checked before or after it runs. */
export function ExamPreviewScreen({ id }: Props) {
  const preview = useLoad(() => ExamsDeskApi.adminExamPreview(id), [id], { again: 'never' });
  return (
    <Page dark fill title="পরীক্ষা যাচাই">
      <Loaded of={preview}>
        {(reply) => {
          // The number in the summary is the length of this list, so it always agrees with the
          // cards below it, whatever the exam's own record says.
          const questions = asList(reply.items).map(asMap);
          return (
            <ResponsiveCenter maxWidth={800} padding={16}>
              <Column gap={12}>
                <Summary exam={asMap(reply.event)} count={questions.length} />
                <LongList>
                  {questions.map((question, at) => (
                    // biome-ignore lint/suspicious/noArrayIndexKey: questions stay in their places
                    <PreviewQuestion key={at} question={question} />
                  ))}
                </LongList>
              </Column>
            </ResponsiveCenter>
          );
        }}
      </Loaded>
    </Page>
  );
}

// These two belong together: `resumeFrom` reads the id back as a whole number under the same key
// that `resumeAs` stores it under. Renaming a prop means changing both.
ExamPreviewScreen.resumeAs = ({ id }: Props) => ({ id });
ExamPreviewScreen.resumeFrom = (saved: SavedArgs): Props => ({ id: saved.int('id') });

function Summary({ exam, count }: { exam: JsonMap; count: number }) {
  const text = (name: string) => asText(exam[name]);
  // Read ahead of the text because it decides whether the last part is there: an empty label makes
  // the `&&` yield an empty string, so no bullet or heading is left dangling.
  const result = text('result_label');
  return (
    <NoteBox>
      <Column gap={6}>
        <Text heading={1}>{text('title')}</Text>
        <Text color="marked" height={1.7}>
          {`প্রশ্ন ${count} • মোট নম্বর ${text('total_marks')} • সময় ${text('duration_mins')} মিনিট • নেগেটিভ ${text('negative_mark')}\nপাশ ${text('pass_percent')}% • সর্বোচ্চ ${text('max_attempts')} বার${result && ` • ফল: ${result}`}`}
        </Text>
      </Column>
    </NoteBox>
  );
}
