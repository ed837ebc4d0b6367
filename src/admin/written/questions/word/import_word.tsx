import type { PageRoute } from '../../../../kit/page/navigator';
import { errorMessage } from '../../../../util/failure';
import type { WrittenSetup } from '../../written_setup';
import { readWord, type WordQuestions } from './read_word';
import { WordPreview } from './word_preview';
import { WordRun } from './word_run';

/**
 * Adds the questions of a Word file to an exam, after the person has checked them. `before` is a failure of
 * another upload, which stays in sight.
 */
export async function importWord(
  page: PageRoute,
  setup: WrittenSetup,
  file: File,
  before: string,
): Promise<void> {
  const tell = (text: string) => (before ? `${before} ${text}` : text);
  let found: WordQuestions;
  try {
    found = await readWord(file);
  } catch (failure) {
    setup.say(tell(errorMessage(failure)), true);
    return;
  }
  if (!setup.isHere) return;
  const run = new WordRun(setup, found.drafts);
  await page.dialog(() => <WordPreview run={run} name={file.name} found={found} />, {
    dismissible: 'back',
  });
  const { added } = run.state.now;
  if (added > 0) {
    await setup.added(tell(`${added} টি প্রশ্ন Word ফাইল থেকে যোগ হয়েছে।`), before !== '');
  }
}
