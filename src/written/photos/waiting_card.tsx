import { ImageUp } from 'lucide-react';
import { useEffect, useState } from 'react';
import type { WaitingPhoto } from '../../device/waiting_photos';
import { Button } from '../../kit/look/button';
import { Icon } from '../../kit/look/icon';
import { Card, Row } from '../../kit/look/layout';
import { Text } from '../../kit/look/text';
import { useValue } from '../../kit/look/use_value';
import { usePage } from '../../kit/page/page_context';
import { PageTile } from '../../widgets/pictures/page_tile';
import { openPicture } from '../../widgets/pictures/picture_dialog';
import type { WrittenExam } from '../written_exam';
import type { AnswerPhotos } from './answer_photos';
import { useUploading } from './use_uploading';

interface Props {
  exam: WrittenExam;
  photos: AnswerPhotos;
}

/** Photos that have not arrived, each of which can be given up; nothing where there are none. */
export function WaitingCard({ exam, photos }: Props) {
  const record = useValue(exam.record);
  const waiting = useValue(photos.waiting);
  const uploading = useUploading(exam, photos);
  const areKept = waiting.every(({ isKept }) => isKept);
  // The place where photos were picked shows them on their way. This card does so only where the
  // device could not store one of them: it is lost when the client ends.
  if (waiting.length === 0 || (uploading && areKept)) return null;
  const mayGo = record === null || record.canUpload;
  return (
    <Card gap={12} data-key="written-waiting">
      <Row gap={10}>
        <Icon of={ImageUp} size={22} color="error" />
        <Text size={16} weight={700} heading={2} grow>
          {`${waiting.length} টি ছবি এখনো যায়নি`}
        </Text>
      </Row>
      <Text size={14} height={1.55}>
        {mayGo
          ? hint(areKept)
          : `${record.handedIn ? 'খাতা জমা হয়ে গেছে' : 'খাতা জমার সময় শেষ'}, তাই এগুলো আর খাতায় যোগ হবে না।`}
      </Text>
      {!uploading && (
        <Row wrap gap={14} align="start" padding={[10, 0, 0, 0]}>
          {waiting.map((photo, index) => (
            <Tile
              key={photo.id}
              photo={photo}
              label={`বাকি ${index + 1}`}
              onRemove={() => photos.giveUp(photo)}
            />
          ))}
        </Row>
      )}
      {record?.canUpload && !uploading && (
        <Button icon={<ImageUp size={20} />} onPress={photos.sendWaiting}>
          আবার পাঠান
        </Button>
      )}
    </Card>
  );
}

const hint = (areKept: boolean) =>
  areKept
    ? 'ফোনে রাখা আছে, হারাবে না। ইন্টারনেট এলে আবার পাঠান; পরে এই পাতা খুললেও যাবে।'
    : 'ফোনে জায়গা নেই, তাই রাখা যায়নি। ছবিগুলো না যাওয়া পর্যন্ত অ্যাপ বন্ধ করবেন না।';

function Tile(props: { photo: WaitingPhoto; label: string; onRemove: () => unknown }) {
  const page = usePage();
  const { photo, label } = props;
  const [src, setSrc] = useState<string>();
  const { id } = photo;
  // biome-ignore lint/correctness/useExhaustiveDependencies: the same photo comes as another file whenever they are read
  useEffect(() => {
    const address = URL.createObjectURL(photo.file);
    setSrc(address);
    return () => URL.revokeObjectURL(address);
  }, [id]);
  return (
    <PageTile
      src={src}
      label={label}
      onPress={() => src && openPicture(page, src, label)}
      onRemove={props.onRemove}
    />
  );
}
