/*
 * Draws one document as a card with its icon, its facts and its buttons. factsOf prepares the
 * facts, the caller's about picks and orders them, and the buttons hand the record to the given
 * actions. The row keeps no state: what it shows follows from the record passed in.
 */
import { Download, Eye, EyeOff, Trash2 } from 'lucide-react';
import type { ReactNode } from 'react';
import { IconButton } from '../../kit/look/button';
import { Card } from '../../kit/look/layout';
import { asFlag, asInt, asText, type RecordMap } from '../../util/parse';
import { fileKind } from '../../widgets/file_kind';
import { EntryRow } from '../shared/entry_row';
import type { DocumentActions } from './document_actions';
import { DownloadOff } from './download_off';

/** What there is to say of a document; each page has its own order. */
function factsOf(document: RecordMap) {
  // A size that is missing or 0 gives false instead of a text, while 340 gives "340 KB".
  const size = asInt(document.size_kb) ?? 0;
  return {
    size: size > 0 && `${size} KB`,
    hidden: !asFlag(document.is_visible) && 'লুকানো',
    read: `পঠিত ${asText(document.views) || 0}`,
    taken:
      document.is_downloadable === false ? 'শুধু ভিউ' : `ডাউনলোড ${asText(document.downloads) || 0}`,
  };
}

/** One document of the library, with its switches. */
export function DocumentRow(props: {
  document: RecordMap;
  /**
   * False stands for a fact that doesn't apply, such as hidden for a visible document, so a page
   * can list the facts without testing them.
   */
  about: (facts: ReturnType<typeof factsOf>) => readonly (string | false)[];
  actions: DocumentActions;
  /** Whether the row has the switch for downloading. */
  hasDownload: boolean;
  onOpen?: () => unknown;
  /** More buttons, before the one that deletes the document. */
  children?: ReactNode;
}) {
  const { document, actions } = props;
  const { icon, color } = fileKind(document);
  const isShown = asFlag(document.is_visible);
  // A missing field counts as downloadable. This has to match the test in toggleDownloadable, or
  // the button's label would promise the opposite of what a tap sends.
  const isDownloadable = document.is_downloadable !== false;
  return (
    <Card padding={0}>
      <EntryRow
        icon={icon}
        color={color}
        title={asText(document.title)}
        about={props.about(factsOf(document))}
        onOpen={props.onOpen}
        data-key={`document-${document.id}`}
      >
        {props.hasDownload && (
          <IconButton
            icon={isDownloadable ? <Download size={20} /> : <DownloadOff size={20} />}
            label={isDownloadable ? 'শুধু ভিউ করুন' : 'ডাউনলোড খুলে দিন'}
            color={isDownloadable ? 'teal' : 'muted'}
            onPress={() => actions.toggleDownloadable(document)}
          />
        )}
        <IconButton
          icon={isShown ? <Eye size={20} /> : <EyeOff size={20} />}
          label={isShown ? 'লুকান' : 'দেখান'}
          onPress={() => actions.toggleVisible(document)}
        />
        {props.children}
        <IconButton
          icon={<Trash2 size={20} />}
          label="মুছুন"
          color="red"
          onPress={() => actions.remove(document)}
        />
      </EntryRow>
    </Card>
  );
}
