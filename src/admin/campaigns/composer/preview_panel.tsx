/*
 * Lays out one reply of the backend's estimate: recipients and cost at the top, then the price per
 * person, the balance, and pills for where the numbers come from and why others fall out. It works
 * nothing out about the audience itself; only the balance left over is calculated here. The reply
 * is loosely typed JSON, so each field passes through a reader before it is shown.
 */
import { Box, Column, Divider, Row } from '../../../kit/look/layout';
import { Pill } from '../../../kit/look/pill';
import { Text } from '../../../kit/look/text';
import { bn } from '../../../util/digits';
import { amountIn, exactBnMoney } from '../../../util/money';
import { asFlag, asList, asMap, asText, type JsonMap } from '../../../util/parse';
import { asCount } from '../../shared/figures';
import { countsOf } from '../counts_of';
import { firstOf } from './first_of';

/** What the campaign would be: whom it reaches, who falls out and why, and what it costs. */
export function PreviewPanel({ preview }: { preview: JsonMap }) {
  const estimate = asMap(preview.estimate);
  // Recipients are always shown, also at zero, while duplicates and suppressed numbers get a pill
  // only above zero.
  const { recipients, duplicate, suppressed } = countsOf(
    preview,
    'recipients',
    'duplicate',
    'suppressed',
  );
  const invalid = asList(preview.invalid);
  // At most the first four, as examples of where it will go; they say nothing about how many there
  // are.
  const sample = asList(preview.sample)
    .slice(0, 4)
    .map((one) => asText(asMap(one).mobile));
  // Serves both the breakdown and the reasons for exclusion, which have the same shape. The
  // finished text is also the key of its pill.
  const parts = (value: unknown) =>
    asList(value).map((one) => {
      const { label, count } = asMap(one);
      return `${asText(label)} · ${bn(asCount(count))}`;
    });
  return (
    <Box background="gold-wash" border="gold-line" radius={12} padding={14}>
      <Column gap={8}>
        <Row gap={10} justify="between" align="baseline" wrap>
          <Text size={18} weight={800}>{`${bn(recipients)} জন পাবেন`}</Text>
          <Text size={18} weight={800} color="brand" whole>
            {exactBnMoney(estimate.cost)}
          </Text>
        </Row>
        <Text note height={1.5}>
          {`প্রতিজনে ${bn(asCount(estimate.segments))} সেগমেন্ট × ${exactBnMoney(estimate.rate)}${
            asFlag(estimate.unicode) ? ' · বাংলা লেখা বলে সীমা ৭০ অক্ষর' : ''
          }`}
        </Text>
        <Balance
          balance={amountIn(asMap(preview.gateway).balance)}
          cost={amountIn(estimate.cost) ?? 0}
        />
        <Divider />
        <Row gap={6} wrap>
          {parts(preview.breakdown).map((text) => (
            <Pill key={text} color="grey">
              {text}
            </Pill>
          ))}
          {duplicate > 0 && <Pill color="amber">{`${bn(duplicate)} ডুপ্লিকেট বাদ`}</Pill>}
          {suppressed > 0 && <Pill color="amber">{`${bn(suppressed)} সাম্প্রতিক বাদ`}</Pill>}
          {parts(preview.excluded_by).map((text) => (
            <Pill key={text} color="error">
              {`${text} বাদ`}
            </Pill>
          ))}
          {invalid.length > 0 && <Pill color="error">{`${bn(invalid.length)} অবৈধ`}</Pill>}
        </Row>
        {invalid.length > 0 && <Text size={13} color="error">{`অবৈধ: ${firstOf(invalid)}`}</Text>}
        <Text note>{`যেমন যাবে: ${sample.join(', ')}`}</Text>
      </Column>
    </Box>
  );
}

/** Whether the money will do; too little holds nothing back. */
function Balance({ balance, cost }: { balance: number | null; cost: number }) {
  // An unknown balance shows no line at all, since neither enough nor too little could be claimed.
  if (balance === null) return null;
  // A balance that is just enough passes: 500 against a cost of 500 leaves 0, while a cost of 501
  // brings the warning.
  return cost > balance ? (
    <Text size={13.5} weight={700} color="error">
      {`⚠️ ব্যালেন্স ${exactBnMoney(balance)} — খরচের চেয়ে কম, মাঝপথে থেমে যাবে।`}
    </Text>
  ) : (
    <Text size={13.5} weight={700} color="brand">
      {`ব্যালেন্স ${exactBnMoney(balance)} → পাঠানোর পরে থাকবে ${exactBnMoney(balance - cost)}`}
    </Text>
  );
}
