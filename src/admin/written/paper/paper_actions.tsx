/*
 * Carries out what is done to the question paper: picking files, taking the next step after an
 * upload, and removing a file. Pictures and PDFs go up before a Word file is imported, and without
 * a Word file completePaper decides from the record what to ask or say. The page may be left
 * during a wait, so pickPaper checks isHere before it goes on.
 */
import { pickFiles } from '../../../device/file_picker';
import { confirm } from '../../../kit/layers/dialog';
import type { PageRoute } from '../../../kit/page/navigator';
import { errorMessage } from '../../../util/failure';
import type { JsonMap } from '../../../util/parse';
import { surelyDelete } from '../../../util/surely';
import { addSlots } from '../questions/many_actions';
import { importWord } from '../questions/word/import_word';
import { paperIn, questionsIn } from '../setup_record';
import type { WrittenSetup } from '../written_setup';
import { type Upload, uploadPaperFiles } from './upload_files';

const ENDINGS = '.docx,.doc,.pdf,.jpg,.jpeg,.png,.webp';

const isWord = ({ name }: File): boolean => /\.docx?$/i.test(name);

/**
 * Lets the person pick files. Pictures and PDFs are added to the question paper; of Word files the first
 * one's questions are imported.
 */
export async function pickPaper(page: PageRoute, setup: WrittenSetup): Promise<void> {
  const picked = await pickFiles({ multiple: true, accept: ENDINGS });
  if (picked.length === 0 || !setup.isHere) return;
  const [word] = picked.filter(isWord);
  const others = picked.filter((file) => !isWord(file));
  const upload = others.length > 0 ? await uploadPaperFiles(setup, others) : undefined;
  if (!setup.isHere) return;
  // Said before the import starts; a problem is also handed on to it.
  if (upload) setup.say(outcomeOf(upload), upload.problem !== null);
  if (word) await importWord(page, setup, word, upload?.problem ?? '');
  else await completePaper(page, setup, upload);
}

const outcomeOf = ({ problem, count }: Upload): string =>
  problem ?? `${count} টি ফাইল প্রশ্নপত্রে যোগ হয়েছে।`;

/** After an upload: asks how many questions the paper has, unless that is known already. */
export async function completePaper(
  page: PageRoute,
  setup: WrittenSetup,
  upload?: Upload,
): Promise<void> {
  // The upload's own record already has the new files, while the set-up's may be older. Called
  // from a button, there is no upload and the set-up's record is used.
  const record = upload ? upload.record : setup.record;
  if (paperIn(record).length === 0) return;
  if (questionsIn(record).length === 0) {
    await addSlots(page, setup, upload?.problem ?? '');
  } else if (!upload || upload.isComplete) {
    // Goes through added and not say, because in the editor's panel that also switches the written
    // part on.
    await setup.added('প্রশ্নপত্র উঠেছে — শিক্ষার্থীরা এটা দেখে সব উত্তর একসাথে খাতার ছবি করে জমা দেবে।');
  } else if (upload.count > 0) {
    // The reason stays in sight, as students would get a paper with pages missing.
    await setup.added(outcomeOf(upload), upload.problem !== null);
  }
}

export async function removePaper(page: PageRoute, setup: WrittenSetup, id: number): Promise<void> {
  const sure = await confirm(page, {
    title: 'প্রশ্নপত্রের এই ফাইলটি সরাবেন?',
    text: 'শিক্ষার্থীরা এটা আর দেখতে পাবে না।',
    no: 'না',
    yes: 'সরান',
    danger: true,
  });
  if (!sure) return;
  // True once no file has this id, which includes a paper with no files left.
  const isGone = (now: JsonMap) => paperIn(now).every((file) => file.id !== id);
  try {
    const remove = () => surelyDelete(() => setup.calls.adminWrittenPaperDelete(id));
    await setup.surely(`file ${id}`, remove, isGone);
  } catch (failure) {
    setup.say(errorMessage(failure), true);
  }
}
