import { Select } from '../../kit/fields/select';
import { Box } from '../../kit/look/layout';
import { asText, type RecordMap } from '../../util/parse';
import { docHasFolders, isOnShelves } from './categories';

/** Chooses the folder that a document lies in. Nothing is shown for a category without folders. */
export function FolderSelect(props: {
  category: string;
  folders: readonly RecordMap[];
  /**
   * A folder that isn't on the list, as one that was moved elsewhere, shows as none, and is kept all the
   * same.
   */
  value: number | null;
  onChange: (id: number | null) => void;
}) {
  const { category, value } = props;
  if (!docHasFolders(category)) return null;
  const folders = props.folders.filter((folder) => folder.category === category);
  const none = { value: null as number | null, label: '— ফোল্ডার ছাড়া —' };
  return (
    <Box margin={[0, 0, 6, 0]}>
      <Select
        small
        label="ফোল্ডার"
        helper={isOnShelves(category) ? 'না দিলে তাকের বাইরে "আরও ফাইল"-এ দেখাবে' : 'না দিলে "অন্যান্য"'}
        choices={[none, ...folders.map((folder) => ({ value: folder.id, label: nameOf(folder) }))]}
        value={folders.some(({ id }) => id === value) ? value : null}
        onChange={props.onChange}
      />
    </Box>
  );
}

const nameOf = ({ track_name, name }: RecordMap): string =>
  [track_name, name].map(asText).filter(Boolean).join(' › ');
