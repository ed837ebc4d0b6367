import { Api } from '../api/api';
import { Column } from '../kit/look/layout';
import { Text } from '../kit/look/text';
import { useValue } from '../kit/look/use_value';
import { asText } from '../util/parse';

/** The service, and for whom it is open now: a phone may go from hand to hand. */
export function Brand({ align }: { align: 'start' | 'center' }) {
  const { name } = useValue(Api.user);
  return (
    <Column align={align}>
      <Text size={19} height={1.3} heading={1}>
        Kelvano
      </Text>
      {/* A blank keeps the place of a name that is still to come. */}
      <Text size={13.5} weight={400} color="muted" lines={1} height={1.5} heading={2}>
        {asText(name) || ' '}
      </Text>
    </Column>
  );
}
