import { Upload } from 'lucide-react';
import { Button } from '../../kit/look/button';
import { Column } from '../../kit/look/layout';
import { ProgressBar } from '../../kit/look/progress_bar';
import { Text } from '../../kit/look/text';
import { pdfMb } from '../../widgets/pdf/file_size';
import { LineNote } from './upload/line_note';

/** The file of a document: which one was picked, and how far it is on its way. */
export function FilePart(props: {
  isPdf: boolean;
  file: File | null;
  /** The largest size that a file may have, in bytes. */
  limit: number;
  /** Whether the stored document has a file already. */
  hasOld: boolean;
  /** How many bytes have arrived; null while nothing is being saved. */
  sent: number | null;
  onPick: () => void;
}) {
  const { isPdf, file, limit, hasOld, sent } = props;
  return (
    <Column gap={6}>
      <Button
        kind="outlined"
        icon={<Upload size={18} />}
        disabled={sent !== null}
        onPress={props.onPick}
      >
        {isPdf ? 'PDF বেছে নিন' : 'ছবি বেছে নিন'}
      </Button>
      <Text note lines={2}>
        {file?.name ?? (hasOld ? 'আগের ফাইল আছে (বদলাতে চাইলে বেছে নিন)' : 'কোনো ফাইল বাছা হয়নি')}
      </Text>
      {file && sent === null && <Text note>{`${pdfMb(file.size)} • সর্বোচ্চ ${pdfMb(limit)}`}</Text>}
      {file && isPdf && sent !== null && (
        <>
          <ProgressBar value={sent / file.size} />
          <Text note>{`${pdfMb(sent)} / ${pdfMb(file.size)} পাঠানো হয়েছে`}</Text>
          <LineNote />
        </>
      )}
    </Column>
  );
}
