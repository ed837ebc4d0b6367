/*
 * Loads the categories of the library together with their documents, offers a chip for each and
 * draws the chosen one in the layout that its mode asks for. Only the chosen key is state; the
 * category is looked up by it in the loaded list on each render, so a chip changes the view
 * without another load. The code of the pages behind the cards is fetched as soon as this one is
 * mounted.
 */
import { useEffect, useState } from 'react';
import { DocumentApi } from '../api/document_calls';
import { Chips } from '../kit/fields/chips';
import { ListPage } from '../kit/page/list_page';
import { useLoad } from '../kit/page/load';
import { DocFolderScreen, PdfReaderScreen, TrackDocsScreen } from '../pages';
import type { SavedArgs } from '../resume/resumable';
import { asInt, asMap, asRecords, asText, type JsonMap } from '../util/parse';
import { categoryIcon } from '../widgets/document_categories';
import { Corrections } from './corrections';
import { DocumentCards } from './document_cards';
import { EmptyCategory } from './empty_category';
import { Folders } from './folders';
import { Shelf } from './shelf';

interface Props {
  /** The key of the category that is shown first; the backend's first one, unless it is known. */
  category?: string | null;
}

/** What the administrators publish for reading, one category at a time. */
export function DocumentsScreen({ category = null }: Props) {
  // The prop is only the starting value: after that the chips alone change it.
  const [chosen, setChosen] = useState(category);
  useEffect(() => {
    // Loads the code of the pages that a tap here opens.
    for (const next of [TrackDocsScreen, DocFolderScreen, PdfReaderScreen]) {
      // A failure is swallowed, since this only runs ahead of a tap; without the catch it would be
      // an unhandled rejection.
      next.preload().catch(() => {});
    }
  }, []);
  const categories = useLoad(async () => (await DocumentApi.documents()).map(asMap), [], {
    again: 'visit',
  });
  return (
    <ListPage title="ডকুমেন্টস" of={categories} retry={false} gap={14}>
      {(list) => {
        // A key that is null or no longer in the list gives the first category. An empty list
        // gives {}, which has no mode and so takes the default layout.
        const shown = list.find(({ key }) => key === chosen) ?? list[0] ?? {};
        // `Category` is keyed by the category, so another chip mounts it anew and no state below
        // is carried over from the one before.
        return (
          <>
            {list.length > 0 && (
              <Chips
                label="বিভাগ"
                choices={list.map(choiceOf)}
                value={asText(shown.key)}
                onChange={setChosen}
              />
            )}
            <Category key={asText(shown.key)} category={shown} />
          </>
        );
      }}
    </ListPage>
  );
}

/**
 * The value is the category's key, which comes back through `onChange` as the chosen one. A
 * category without a count is shown with (0).
 */
function choiceOf({ key, label, count }: JsonMap) {
  const Icon = categoryIcon(key);
  return {
    value: asText(key),
    label: `${asText(label)} (${asInt(count) ?? 0})`,
    icon: <Icon size={16} />,
    fill: 'brand',
  } as const;
}

/** Laid out as the backend wants it. */
function Category({ category }: { category: JsonMap }) {
  const documents = asRecords(category.items);
  // The default tests for an empty list here, whereas `Corrections` and `Folders` do so
  // themselves: they have posts or folders to count besides the documents. A mode that isn't named
  // here is drawn as plain cards.
  switch (category.mode) {
    case 'shelf':
      return <Shelf category={category} documents={documents} />;
    case 'course':
      return <Corrections category={category} documents={documents} />;
    case 'folder':
      return <Folders category={category} documents={documents} />;
    default:
      return documents.length > 0 ? (
        <DocumentCards documents={documents} />
      ) : (
        <EmptyCategory category={category} />
      );
  }
}

// Saved as `cat`, the key that `resumeFrom` reads. Null is a valid value and leads to the first
// category.
DocumentsScreen.resumeAs = ({ category = null }: Props) => ({ cat: category });
DocumentsScreen.resumeFrom = (saved: SavedArgs): Props => ({ category: saved.text('cat', null) });
