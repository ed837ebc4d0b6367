/*
 * Shows the photos that did not get through, in two cards: those still waiting, and those refused
 * with a reason. Both read the exam's record and the live lists of `photos`, and hand each press
 * on to `photos`, so the only state here is the address of a tile's picture. Sending again is
 * offered only while the record lets the script take photos; giving one up does not depend on
 * that.
 */
import { ImageOff, ImageUp, type LucideIcon } from 'lucide-react';
import { type ReactNode, useEffect, useState } from 'react';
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
import { lateReason } from '../written_record';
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
  const uploading = useUploading(photos);
  // One photo that isn't kept decides for all: with 3 waiting and 1 not stored, the card stays
  // during an upload and warns against closing the app.
  const areKept = waiting.every(({ isKept }) => isKept);
  // The place where photos were picked shows them on their way. This card does so only where the
  // device could not store one of them: it is lost when the client ends.
  if (waiting.length === 0 || (uploading && areKept)) return null;
  // While there is no record, nothing is called too late. This also means that `lateReason` below
  // gets a record that is not null. The button asks for more: it needs a record that says yes.
  const mayGo = record === null || record.canUpload;
  return (
    <Card gap={12} data-key="written-waiting">
      <Head icon={ImageUp}>{`${waiting.length} টি ছবি এখনো যায়নি`}</Head>
      <Text size={14} height={1.55}>
        {mayGo ? hint(areKept) : `${lateReason(record)}, তাই এগুলো আর খাতায় যোগ হবে না।`}
      </Text>
      {!uploading && (
        <Row wrap gap={14} align="start" padding={[10, 0, 0, 0]}>
          {waiting.map((photo, index) => (
            <Tile key={photo.id} photo={photo} label={`বাকি ${index + 1}`} photos={photos} />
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
    ? 'ফোনে রাখা আছে, হারাবে না। ইন্টারনেট এলে নিজে থেকেই যাবে, এই পাতা ছাড়লেও।'
    : 'ফোনে জায়গা নেই, তাই রাখা যায়নি। ছবিগুলো না যাওয়া পর্যন্ত অ্যাপ বন্ধ করবেন না।';

/** Photos that can't be taken, each with its reason; nothing where there are none. */
export function RefusedCard({ exam, photos }: Props) {
  const record = useValue(exam.record);
  const refused = useValue(photos.refused);
  // An upload only disables sending again here. The card and its tiles stay, unlike those of the
  // waiting card.
  const uploading = useUploading(photos);
  if (refused.length === 0) return null;
  return (
    <Card gap={12} data-key="written-refused">
      <Head icon={ImageOff}>{`${refused.length} টি ছবি নেওয়া যায়নি`}</Head>
      {refused.map((photo, index) => (
        <Row key={photo.id} gap={18} padding={[10, 0, 0, 0]}>
          <Tile photo={photo} label={`ছবি ${index + 1}`} photos={photos} />
          <Text size={14} height={1.55} grow>
            {photo.reason}
          </Text>
        </Row>
      ))}
      {record?.canUpload && (
        <>
          <Text note height={1.55}>
            পাতাটির ছবি আবার তুলে দিন, তারপর এটি মুছে ফেলুন।
          </Text>
          <Button kind="outlined" disabled={uploading} onPress={photos.sendRefused}>
            তবু আবার পাঠান
          </Button>
        </>
      )}
    </Card>
  );
}

const Head = ({ icon, children }: { icon: LucideIcon; children: ReactNode }) => (
  <Row gap={10}>
    <Icon of={icon} size={22} color="error" />
    <Text size={16} weight={700} heading={2} grow>
      {children}
    </Text>
  </Row>
);

/**
 * One photo of either card. Its file is on the device, so it is shown through an object URL, which
 * this component makes and has to give back.
 */
function Tile(props: { photo: WaitingPhoto; label: string; photos: AnswerPhotos }) {
  const page = usePage();
  const { photo, label, photos } = props;
  // Undefined on the first render, as the address is only made in the effect. A press before that
  // opens nothing.
  const [src, setSrc] = useState<string>();
  const { id } = photo;
  // biome-ignore lint/correctness/useExhaustiveDependencies: the same photo comes as another file whenever they are read
  useEffect(() => {
    // The cleanup closes over this very address, so each run revokes its own, when the `id`
    // changes or the tile goes. Without that the browser would hold on to the file's data for as
    // long as the document lives.
    const address = URL.createObjectURL(photo.file);
    setSrc(address);
    return () => URL.revokeObjectURL(address);
  }, [id]);
  return (
    <PageTile
      src={src}
      label={label}
      onPress={() => src && openPicture(page, src, label)}
      onRemove={() => photos.giveUp(photo)}
    />
  );
}
