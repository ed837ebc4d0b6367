import { DocumentsDeskApi } from '../../../api/desks/documents_calls';
import { persist } from '../../../api/persist';
import { errorMessage } from '../../../util/failure';
import type { RecordMap } from '../../../util/parse';
import { Value } from '../../../util/value';
import { newDocument } from './new_document';
import { titleOf } from './picked_files';

/** Which file of a batch is on its way, and how many of its bytes have arrived. */
export interface BulkProgress {
  index: number;
  count: number;
  name: string;
  sent: number;
  size: number;
}

/** How far the whole batch is, from 0 to 1; every file counts the same. */
export function fraction({ index, count, sent, size }: BulkProgress): number {
  const own = size === 0 ? 0 : Math.min(1, sent / size);
  return count === 0 ? 0 : Math.min(1, (index + own) / count);
}

/** The result of a batch. */
export interface BatchEnd {
  added: number;
  /** The files that failed, each with the reason. */
  failed: readonly { name: string; why: string }[];
}

interface Job {
  file: File;
  creation: ReturnType<typeof newDocument>;
  isDone: boolean;
  why: string;
}

interface Folder {
  id: number;
  category: string;
  /** What stands there already, as the page has loaded it. */
  documents?: readonly RecordMap[];
}

/** Many PDFs that become documents of one folder, one after the other. */
export class PdfBatch {
  /** How far it is, or how it ended. */
  readonly state: Value<BulkProgress | BatchEnd>;
  readonly #jobs: readonly Job[];

  constructor(
    files: readonly File[],
    private readonly folder: Folder,
    readonly isDownloadable: boolean,
    calls = DocumentsDeskApi,
  ) {
    const titles = new Set<string>();
    this.#jobs = files.map((file) => {
      const title = titleOf(file.name);
      // Two files may have the same title: for the second, the list has to be asked for after the first was
      // added.
      const loaded = titles.has(title) ? undefined : folder.documents;
      titles.add(title);
      const list = () => calls.adminDocuments(folder.category);
      const creation = newDocument((sent) => this.#show(sent), list, loaded, calls);
      return { file, creation, isDone: false, why: '' };
    });
    this.state = new Value<BulkProgress | BatchEnd>({ added: 0, failed: [] });
  }

  /** Sends what is not there yet. One that fails stops none of the others. */
  async run(): Promise<void> {
    const left = this.#jobs.filter(({ isDone }) => !isDone);
    for (const [index, { file }] of left.entries()) {
      const { name, size } = file;
      this.state.now = { index, count: left.length, name, sent: 0, size };
      await this.#send(left[index]!);
    }
    const failed = this.#jobs.filter(({ isDone }) => !isDone);
    this.state.now = {
      added: this.#jobs.length - failed.length,
      failed: failed.map(({ file, why }) => ({ name: file.name, why })),
    };
  }

  async #send(job: Job): Promise<void> {
    const { file, creation } = job;
    const document = {
      category: this.folder.category,
      folder_id: this.folder.id,
      title: titleOf(file.name),
      description: '',
      kind: 'pdf',
      is_visible: true,
      is_downloadable: this.isDownloadable,
    };
    try {
      await persist(() => creation.send({ document, file }));
      job.isDone = true;
    } catch (failure) {
      job.why = errorMessage(failure);
    }
  }

  #show(sent: number): void {
    const { now } = this.state;
    if ('sent' in now) this.state.now = { ...now, sent };
  }
}
