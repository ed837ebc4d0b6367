import { isOneOf, withEnding } from '../../../util/chosen_file';
import { errorMessage } from '../../../util/failure';
import { asText, type JsonMap, type RecordMap } from '../../../util/parse';
import { SureRequest, unheardOr } from '../../../util/sure_request';
import { newIn, type Source } from '../added_rows';
import type { WrittenSetup } from '../written_setup';

const MB = 1024 * 1024;

const isPdf = (name: string): boolean => name.toLowerCase().endsWith('.pdf');

/** The result of an upload. */
export interface Upload {
  /** How many files have arrived. */
  count: number;
  /** Why the last failed file has failed. */
  problem: string | null;
  /** Whether all picked files have arrived. */
  isComplete: boolean;
  /** The exam's record with the files that have arrived. */
  record: JsonMap | null;
}

/**
 * Uploads files to the question paper or the answer key, one after the other, so that each is seen as soon as
 * it has arrived. A file of the wrong kind or size is skipped; after a failed request the others are not
 * sent.
 */
export async function uploadPaperFiles(
  setup: WrittenSetup,
  files: readonly File[],
  to: 'paper' | 'answer_key' = 'paper',
): Promise<Upload> {
  const end: Upload = { count: 0, problem: null, isComplete: true, record: setup.record };
  setup.uploading.now = to;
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
    // The file may have been deleted from the device since it was picked.
    const content = await file.arrayBuffer().catch(() => null);
    if (!content) continue;
    try {
      const source = { record: end.record, read: setup.read };
      const sending = sendingOf(setup, source, file, to);
      const { reply, found } = await sending.send(new Uint8Array(content));
      end.count += 1;
      end.record = reply ?? found!.record;
      if (!setup.isHere) break;
    } catch (failure) {
      end.problem = errorMessage(failure);
      break;
    }
  }
  setup.uploading.now = null;
  end.isComplete = end.count === files.length;
  return end;
}

/**
 * The upload of one file. If its answer is lost and the same file is picked again, the file is looked for
 * before it is sent a second time.
 */
function sendingOf(
  { examId, calls }: WrittenSetup,
  source: Source,
  { name, size }: File,
  to: 'paper' | 'answer_key',
) {
  const answerKey = to === 'answer_key';
  const isIt = (file: RecordMap) =>
    asText(file.name) ? file.name === name : (file.kind === 'pdf') === isPdf(name);
  return unheardOr(
    `${examId} ${to} ${size} ${name}`,
    () =>
      new SureRequest(
        (bytes: Uint8Array<ArrayBuffer>) =>
          calls.adminWrittenPaperAdd(examId, bytes, name, { answerKey }),
        newIn(source, to, (fresh) => fresh.filter(isIt)),
      ),
  );
}
