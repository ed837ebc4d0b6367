import { Column, ResponsiveCenter } from '../kit/look/layout';
import { Text } from '../kit/look/text';
import { HandInButton } from './hand_in_button';

/** At the foot of the exam's page. Handing in asks nothing, so the line above says what it means. */
export function SubmitBar(props: {
  pagesCount: number;
  busy: boolean;
  uploading: boolean;
  onSubmit: () => unknown;
}) {
  const { pagesCount, busy, uploading } = props;
  return (
    <ResponsiveCenter maxWidth={760} padding={[8, 16, 10, 16]}>
      <Column gap={8}>
        <Text note align="center">
          {hint(pagesCount, uploading)}
        </Text>
        <HandInButton
          large
          enabled={pagesCount > 0 && !busy && !uploading}
          busy={busy}
          onPress={props.onSubmit}
          data-key="written-submit"
        >
          {`খাতা জমা দিন (${pagesCount} টি ছবি)`}
        </HandInButton>
      </Column>
    </ResponsiveCenter>
  );
}

function hint(pagesCount: number, uploading: boolean): string {
  if (uploading) return 'ছবি উঠছে — শেষ হলে জমা দিন।';
  return pagesCount === 0
    ? 'আগে খাতার পাতাগুলোর ছবি দিন, তারপর এখানে জমা দিন।'
    : 'চাপলেই জমা — তারপর আর ছবি যোগ বা বাদ দেওয়া যাবে না।';
}
