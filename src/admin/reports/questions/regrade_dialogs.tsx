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
  /** The right answer has changed meanwhile: nothing was sent, and the papers were counted anew. */
  | { counted: JsonMap }
  | { failure: unknown };

const figure = (map: JsonMap, name: string) => bn(asInt(map[name]) ?? 0);

/**
 * Shows how many marks change, and has the papers marked again for whoever agrees. While that runs, the
 * dialog can't be closed.
 */
export function RegradeQuestion(props: {
  counted: JsonMap;
  /** The answer that counts as right. */
  right: string;
  /** Whether the right answer has changed since the person agreed to another one. */
  isNews: boolean;
  apply: () => Promise<RegradeEnd>;
  /** Called without an end where the papers are left as they are. */
  close: (end?: RegradeEnd) => void;
}) {
  const { counted, close } = props;
  const [isBusy, setBusy] = useState(false);
  useDismissal({ allowed: !isBusy });
  const agree = async () => {
    setBusy(true);
    close(await props.apply().catch((failure: unknown) => ({ failure })));
  };
  // An exam without a number of changed papers is shown too.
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

/** Says that counting or marking has failed. It stays open, as there is no other way back to these papers. */
export function RegradeFailed(props: {
  why: unknown;
  count: () => Promise<JsonMap>;
  /** Closes with the new count, or with nothing where the person gives up. */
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
