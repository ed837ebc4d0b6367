import { useState } from 'react';
import { CancelButton } from '../../../kit/layers/cancel_button';
import { Dialog } from '../../../kit/layers/dialog';
import { Button } from '../../../kit/look/button';
import { Column, Row } from '../../../kit/look/layout';
import { Text } from '../../../kit/look/text';
import { useDismissal } from '../../../kit/page/page_context';
import { RichLine } from '../../../question_text/rich_text';
import { bn } from '../../../util/digits';
import { errorMessage } from '../../../util/failure';
import { asInt, asList, asMap, asText, type JsonMap } from '../../../util/parse';
import { dialogWidth } from '../../shared/dialogs/dialog_width';
import { NoteBox } from '../../shared/note_box';

export type RegradeEnd =
  | { reply: JsonMap }
  /** Nothing was sent: another answer is the right one by now. */
  | { counted: JsonMap }
  | { failure: unknown };

const figure = (map: JsonMap, name: string) => bn(asInt(map[name]) ?? 0);

/** Says whose marks change, and marks the papers again for who agrees. Nothing closes it meanwhile. */
export function RegradeQuestion(props: {
  counted: JsonMap;
  /** The answer that they are marked by. */
  right: string;
  /** It is another one than the person has just agreed to. */
  isNews: boolean;
  apply: () => Promise<RegradeEnd>;
  /** Without an end for who leaves the papers as they are. */
  close: (end?: RegradeEnd) => void;
}) {
  const { counted, close } = props;
  const [isBusy, setBusy] = useState(false);
  useDismissal({ allowed: !isBusy });
  const agree = async () => {
    setBusy(true);
    close(await props.apply().catch((failure: unknown) => ({ failure })));
  };
  // One that doesn't say how many is shown too.
  const events = asList(counted.events)
    .map(asMap)
    .filter(({ changed }) => asInt(changed) !== 0);
  return (
    <Dialog
      title="খাতাগুলো আবার দেখব?"
      width={dialogWidth()}
      actions={
        <>
          <CancelButton label="থাক" busy={isBusy} onPress={() => close()} />
          <Button fit onPress={agree}>
            হ্যাঁ, আবার দেখুন
          </Button>
        </>
      }
    >
      <Column gap={12}>
        {props.isNews && (
          <NoteBox>
            <Text size={13.5} color="marked">
              এর মধ্যে অন্য কেউ সঠিক উত্তর বদলেছেন। খাতাগুলো এখনো দেখা হয়নি — নতুন হিসাব দেখে নিন।
            </Text>
          </NoteBox>
        )}
        <RichLine text={`সঠিক উত্তর এখন: ${props.right}`} weight={700} color="teal" />
        <Text>
          {`সঠিক উত্তর বদলেছে। এখন পর্যন্ত জমা পড়া ${figure(counted, 'papers')} টি খাতার মধ্যে ${figure(counted, 'changed')} টির নম্বর বদলাবে।`}
        </Text>
        <Column gap={6}>
          {events.map((event, at) => (
            // biome-ignore lint/suspicious/noArrayIndexKey: two exams may have the same name
            <Row key={at} gap={10} align="start">
              <Text size={13.5} grow>
                {asText(event.title)}
              </Text>
              <Text size={13.5} weight={700} whole>
                {`↑${figure(event, 'gained')} ↓${figure(event, 'lost')}`}
              </Text>
            </Row>
          ))}
        </Column>
        <Text note>শেষ হয়ে যাওয়া পরীক্ষার মেধাক্রমও নতুন করে বসবে। এটি ফিরিয়ে আনা যায় না।</Text>
      </Column>
    </Dialog>
  );
}

/** The papers stand with their old marks, and this is the only way back to them. */
export function RegradeFailed(props: {
  why: unknown;
  count: () => Promise<JsonMap>;
  /** With the count once that has worked, or with nothing for who gives up. */
  close: (counted?: JsonMap) => void;
}) {
  const { close } = props;
  const [why, setWhy] = useState(props.why);
  const [isBusy, setBusy] = useState(false);
  const again = async () => {
    setBusy(true);
    await props.count().then(close, setWhy);
    setBusy(false);
  };
  return (
    <Dialog
      title="খাতাগুলো এখনো দেখা হয়নি"
      width={dialogWidth()}
      actions={
        <>
          <CancelButton label="থাক" busy={isBusy} onPress={() => close()} />
          <Button fit onPress={again}>
            আবার চেষ্টা
          </Button>
        </>
      }
    >
      <Column gap={12}>
        <Text color="error">{errorMessage(why)}</Text>
        <Text>
          প্রশ্নের সঠিক উত্তর বদলে থাকলে জমা পড়া খাতায় আগের নম্বরই রয়ে গেছে। আবার চেষ্টা করলে আগে গুনে দেখা হবে
          কাদের নম্বর বদলায়।
        </Text>
      </Column>
    </Dialog>
  );
}
