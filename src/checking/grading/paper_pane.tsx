/*
 * Shows the files of the question paper or the answer key beside a script, or typed text where the
 * chosen tab has no file. The tab lives in `grading` and is changed through it, while the place
 * among the files is the pane's own state. Each render picks one file from the two, which is drawn
 * as a PDF or as a picture.
 */
import './paper_pane.css';
import { ExternalLink, FileText, ListChecks, type LucideIcon, X } from 'lucide-react';
import { useState } from 'react';
import { Chips } from '../../kit/fields/chips';
import { IconButton } from '../../kit/look/button';
import { useValue } from '../../kit/look/use_value';
import { bn } from '../../util/digits';
import { asText, type JsonMap } from '../../util/parse';
import { inlinePdfView } from '../../widgets/pdf/inline_pdf_view';
import { isPdf, openPaperExternally } from '../../widgets/question_paper/paper_file';
import { PaperPicture } from '../../widgets/question_paper/paper_picture';
import type { Grading, PaperTab } from './grading';
import { leaveKeys } from './marking_keys';
import { TypedPaper } from './typed_paper';

interface Props {
  grading: Grading;
  /** Hides the pane, so that the script gets its room. */
  onClose?: () => void;
  /** The pane stands in a sheet, and sets its height. */
  isSheet?: boolean;
}

/**
 * Each `tab` is also the key into `files` in the pane, so another entry here needs a list there.
 */
const TABS: readonly { tab: PaperTab; label: string; icon: LucideIcon }[] = [
  { tab: 'q', label: 'প্রশ্নপত্র', icon: FileText },
  { tab: 'a', label: 'উত্তরপত্র', icon: ListChecks },
];

/** The question paper and the answer key, to be read beside a script. */
export function PaperPane({ grading, onClose, isSheet }: Props) {
  const { setup, held } = useValue(grading.state);
  const tab = useValue(grading.paperTab);
  // May point past the end, for the tab can change in `grading` without `turnTo`; it is therefore
  // read only through `at`.
  const [place, setPlace] = useState(0);
  const files = { q: setup.paper, a: setup.answerPaper };
  const shown = files[tab];
  // With two files a place of 3 gives 1. With none it gives -1, so `file` is undefined: the typed
  // paper is shown, and the button that opens a file apart is left out.
  const at = Math.min(place, shown.length - 1);
  const file = shown[at];
  const turnTo = (next: PaperTab) => {
    // A press on the tab that is already open keeps the place.
    if (next !== tab) setPlace(0);
    grading.showPaper(next);
  };
  return (
    // biome-ignore lint/a11y/noStaticElementInteractions: it only leaves the focus with the page
    <div className="paper-pane" data-sheet={isSheet || undefined} onMouseDown={leaveKeys}>
      <div className="paper-pane-head" role="tablist">
        {TABS.map(({ tab: key, label, icon: Sign }) => (
          <button
            key={key}
            type="button"
            role="tab"
            className="paper-pane-tab"
            aria-selected={key === tab}
            data-key={`pane-tab-${key}`}
            onClick={() => turnTo(key)}
          >
            <Sign size={18} />
            {files[key].length > 1 ? `${label} (${files[key].length})` : label}
          </button>
        ))}
        {file && (
          <IconButton
            icon={<ExternalLink size={19} />}
            label="আলাদা করে খুলুন"
            onPress={() => openPaperExternally(file)}
          />
        )}
        {onClose && (
          <IconButton
            icon={<X size={20} />}
            label="এই ঘর লুকান — খাতা আরও চওড়া"
            onPress={onClose}
            data-key="pane-close"
          />
        )}
      </div>
      {shown.length > 1 && (
        <div className="paper-pane-files">
          <Chips
            label="পাতা"
            scroll
            choices={shown.map((each, index) => ({ value: index, label: nameOf(each, index) }))}
            value={at}
            onChange={setPlace}
          />
        </div>
      )}
      <div className="paper-pane-content">
        {file ? (
          <PaperFile key={`${tab} ${asText(file.id)}`} file={file} />
        ) : (
          <TypedPaper answers={held?.record.answers} tab={tab} />
        )}
      </div>
    </div>
  );
}

/**
 * A PDF goes by its name or, where that is empty, by its place: index 1 gives `PDF 2`.
 */
const nameOf = (file: JsonMap, index: number): string =>
  isPdf(file) ? asText(file.name) || `PDF ${index + 1}` : `পাতা ${bn(index + 1)}`;

const PaperFile = ({ file }: { file: JsonMap }) =>
  isPdf(file) ? (
    inlinePdfView(asText(file.url))
  ) : (
    <PaperPicture url={asText(file.url)} failure="ফাইলটি খোলা গেল না — আবার চেষ্টা করুন।" />
  );
