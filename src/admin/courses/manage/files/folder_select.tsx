/*
 * Wraps `Select` for choosing one of the given folders by id, with `null` as the first choice for
 * a file outside them all.
 */
import { Select } from '../../../../kit/fields/select';
import { asText, type RecordMap } from '../../../../util/parse';

/**
 * Labels the `null` choice and is also passed as the text for unlisted values.
 */
const NONE = 'অন্যান্য (ফোল্ডার ছাড়া)';

/** The folder that a file lies in, or none. */
export const FolderSelect = (props: {
  label: string;
  folders: readonly RecordMap[];
  value: number | null;
  onChange: (id: number | null) => void;
}) => (
  <Select<number | null>
    label={props.label}
    choices={[
      { value: null, label: NONE },
      ...props.folders.map(({ id, name }) => ({ value: id, label: asText(name) })),
    ]}
    unlisted={NONE}
    value={props.value}
    onChange={props.onChange}
  />
);
