import { Column, ResponsiveCenter } from '../kit/look/layout';
import { Text } from '../kit/look/text';
import { HandInButton } from './hand_in_button';

/** At the foot of the exam's page. Handing in asks nothing, so the line above says what it means. */
export function SubmitBar(props: {
  pagesCount: number;
  /** Photos that have not arrived yet: they go first. */
  waiting: number;
  busy: boolean;
  uploading: boolean;
  onSubmit: () => unknown;
}) {
  const { pagesCount, waiting, busy, uploading } = props;
  const all = pagesCount + waiting;
  return (
    <ResponsiveCenter maxWidth={760} padding={[8, 16, 10, 16]}>
      <Column gap={8}>
        <Text note align="center">
          {hint(pagesCount, waiting, uploading && !busy)}
        </Text>
        <HandInButton
          large
          enabled={all > 0 && !busy && !uploading}
          busy={busy}
          onPress={props.onSubmit}
          data-key="written-submit"
        >
          {`খাতা জমা দিন (${uploading ? pagesCount : all} টি ছবি)`}
        </HandInButton>
      </Column>
    </ResponsiveCenter>
  );
}

function hint(pagesCount: number, waiting: number, uploading: boolean): string {
  if (uploading) return 'ছবি উঠছে — শেষ হলে জমা দিন।';
  if (waiting > 0) return `${waiting} টি ছবি এখনো যায়নি — চাপলে আগে সেগুলো যাবে, তারপর জমা।`;
  return pagesCount === 0
    ? 'আগে খাতার পাতাগুলোর ছবি দিন, তারপর এখানে জমা দিন।'
    : 'চাপলেই জমা — তারপর আর ছবি যোগ বা বাদ দেওয়া যাবে না।';
}
