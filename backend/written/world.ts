import { addDemoWritten } from './demo_written';
import type { KeptFile } from './kept_files';
import type { QualityFlag, Script, ScriptPage } from './scripts';
import type { PaperFile, WrittenPart } from './written_parts';

export interface WrittenWorld {
  writtenParts: WrittenPart[];
  paperFiles: PaperFile[];
  scripts: Script[];
  scriptPages: ScriptPage[];
  keptFiles: KeptFile[];
  /** What is found wrong with the next photos, in order. Nobody looks at them here. */
  photoFlaws: (QualityFlag | null)[];
}

export const writtenWorld = (): WrittenWorld => ({
  writtenParts: [],
  paperFiles: [],
  scripts: [],
  scriptPages: [],
  keptFiles: [],
  photoFlaws: [],
});

export const fillWrittenWorld = addDemoWritten;
