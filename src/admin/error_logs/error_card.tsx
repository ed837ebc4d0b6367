import { Check, Undo2 } from 'lucide-react';
import { useState } from 'react';
import { Button } from '../../kit/look/button';
import { Fold } from '../../kit/look/fold';
import { Box, Card, Column, Row } from '../../kit/look/layout';
import { Pill } from '../../kit/look/pill';
import { Text } from '../../kit/look/text';
import { asFlag, asInt, asText, type RecordMap } from '../../util/parse';
import { crumbsOf, factsOf, traceOf } from './error_facts';

interface Props {
  error: RecordMap;
  /** Marks the error as solved, or opens it again. */
  onTurn: () => Promise<unknown>;
}

/** One kind of failure: how often it came, and below that all that helps to mend it. */
export function ErrorCard({ error, onTurn }: Props) {
  const [open, setOpen] = useState(false);
  return (
    <Card padding={[4, 14]} data-key={`error-${error.id}`}>
      <Fold title={<Head error={error} short={open} />} open={open} onToggle={() => setOpen(!open)}>
        <Column gap={12}>
          <Text selectable>{asText(error.message)}</Text>
          <Column gap={2}>
            {factsOf(error).map(({ text, color }) => (
              <Text key={text} note color={color} weight={color === 'green' ? 600 : undefined}>
                {text}
              </Text>
            ))}
          </Column>
          <Lines background="gold-wash">{crumbsOf(error)}</Lines>
          <Lines background="neutral-wash" code>
            {traceOf(error)}
          </Lines>
          <Row justify="end">
            {asFlag(error.is_resolved) ? (
              <Button kind="text" fit icon={<Undo2 size={18} />} onPress={onTurn}>
                আবার খুলুন
              </Button>
            ) : (
              <Button kind="text" fit icon={<Check size={18} />} onPress={onTurn}>
                সমাধান হয়েছে
              </Button>
            )}
          </Row>
        </Column>
      </Fold>
    </Card>
  );
}

/**
 * What kind of error it is, how often it came, and the beginning of its message. `short` leaves the message
 * out, as it stands in full below an opened card.
 */
function Head({ error, short }: { error: RecordMap; short: boolean }) {
  const isClient = error.source === 'CLIENT';
  const times = asInt(error.occurrences) ?? 1;
  return (
    <Column gap={4}>
      <Row gap={[4, 8]} wrap>
        <Pill solid size={12} color={isClient ? 'gold' : 'green'}>
          {isClient ? 'অ্যাপ' : 'সার্ভার'}
        </Pill>
        <Text weight={700}>{`${asText(error.type)} ${asText(error.status_code)}`.trim()}</Text>
        {times > 1 && <Pill solid size={12} color="red">{`×${times}`}</Pill>}
      </Row>
      {!short && (
        <Text weight={400} lines={2}>
          {asText(error.message)}
        </Text>
      )}
    </Column>
  );
}

/** A text in a box, each line on its own, to be read and copied. Nothing is shown for an empty text. */
const Lines = (props: {
  background: 'gold-wash' | 'neutral-wash';
  code?: boolean;
  children: string;
}) =>
  props.children && (
    <Box background={props.background} radius={8} padding={[8, 10]}>
      <Text size={12.5} height={1.5} weight={400} mono={props.code} selectable>
        {props.children}
      </Text>
    </Box>
  );
