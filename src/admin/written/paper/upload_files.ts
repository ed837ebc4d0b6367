import { isOneOf, withEnding } from '../../../util/chosen_file';
import { errorMessage } from '../../../util/failure';
import { asText, type RecordMap } from '../../../util/parse';
import { unheardOr } from '../../../util/sure_request';
import { SureAddition } from '../sure_addition';
import type { WrittenSetup } from '../written_setup';

const MB = 1024 * 1024;

const isPdf = (name: string): boolean => name.toLowerCase().endsWith('.pdf');

/** What has come of the files that somebody has picked. */
export interface Upload {
  /** So many have arrived. */
  count: number;
  /** Why the last one that failed did. */
  problem: string | null;
  /** None is missing. */
  isComplete: boolean;
}

interface Picked {
  name: string;
  bytes: Uint8Array<ArrayBuffer>;
}

/**
 * Sends files to the question paper, or to the answer key, one after the other: each is seen as soon as it
 * has arrived. One that can't be taken is passed over; the first that fails ends it.
 */
export async function uploadPaperFiles(
  setup: WrittenSetup,
  files: readonly File[],
  { answerKey = false } = {},
): Promise<Upload> {
  const end: Upload = { count: 0, problem: null, isComplete: true };
  for (const picked of files) {
    if (!(await isOneOf(picked, 'pdf', 'image'))) {
      end.problem = `"${picked.name}" PDF বা ছবি নয় — অন্য ফাইল বেছে নিন।`;
      continue;
    }
    const file = await withEnding(picked);
    if (file.size > (isPdf(file.name) ? 15 : 8) * MB) {
      end.problem = `"${file.name}" অনেক বড় — ছবি সর্বোচ্চ ৮MB, PDF ১৫MB।`;
      continue;
    }
    // It may have gone since it was picked.
    const content = await file.arrayBuffer().catch(() => null);
    if (!content) continue;
    try {
      const bytes = new Uint8Array(content);
      const added = await additionOf(setup, file, answerKey).send({ name: file.name, bytes });
      end.count += 1;
      if (!setup.take(added.reply ?? added.record)) break;
      setup.changed();
    } catch (failure) {
      end.problem = errorMessage(failure);
      break;
    }
  }
  end.isComplete = end.count === files.length;
  return end;
}

/** Picked again after a lost answer, the file is looked for before it goes out a second time. */
function additionOf(setup: WrittenSetup, { name, size }: File, answerKey: boolean) {
  const { examId, calls } = setup;
  const list = answerKey ? 'answer_key' : 'paper';
  const isIt = (file: RecordMap) =>
    asText(file.name) ? file.name === name : (file.kind === 'pdf') === isPdf(name);
  return unheardOr(
    `${examId} ${list} ${size} ${name}`,
    () =>
      new SureAddition<Picked>(setup, {
        list,
        send: ({ name, bytes }) => calls.adminWrittenPaperAdd(examId, bytes, name, { answerKey }),
        find: (fresh) => fresh.filter(isIt),
      }),
  );
}
