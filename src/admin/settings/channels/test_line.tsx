import { useState } from 'react';
import { TextField } from '../../../kit/fields/text_field';
import { Button } from '../../../kit/look/button';
import { Column, Row } from '../../../kit/look/layout';
import { Text } from '../../../kit/look/text';
import { ascii } from '../../../util/digits';
import { errorMessage } from '../../../util/failure';

export interface TestResult {
  isOk: boolean;
  text: string;
}

interface Action {
  label: string;
  /** Runs the test for this number or address. The line itself shows a failure. */
  run: (to: string) => Promise<TestResult>;
}

interface Props {
  title: string;
  hint: string;
  inputMode: 'tel' | 'email';
  /** What the number or address has to look like; `refusal` is said of any other. */
  pattern: RegExp;
  refusal: string;
  /** The sign before a bad result. */
  mark: string;
  /** The buttons. The last one is the main one. */
  actions: readonly Action[];
  note?: string;
}

/** Tries a channel out with one number or address, and tells what came of it. */
export function TestLine({ title, hint, inputMode, pattern, refusal, mark, actions, note }: Props) {
  const [to, setTo] = useState('');
  const [result, setResult] = useState<TestResult | null>(null);
  const [running, setRunning] = useState<string | null>(null);

  const start = async ({ label, run }: Action) => {
    const address = ascii(to).trim();
    if (!pattern.test(address)) {
      setResult({ isOk: false, text: refusal });
      return;
    }
    setResult(null);
    setRunning(label);
    const failed = (failure: unknown) => ({ isOk: false, text: errorMessage(failure) });
    setResult(await run(address).catch(failed));
    setRunning(null);
  };

  return (
    <Column gap={8}>
      <Text heading={3}>{title}</Text>
      <Row gap={8}>
        <TextField
          small
          aria-label={title}
          hint={hint}
          inputMode={inputMode}
          value={to}
          onChange={setTo}
        />
        {actions.map((action, at) => (
          <Button
            key={action.label}
            fit
            small
            kind={at === actions.length - 1 ? 'filled' : 'outlined'}
            busy={false}
            disabled={running !== null && running !== action.label}
            onPress={() => start(action)}
          >
            {running === action.label ? '…' : action.label}
          </Button>
        ))}
      </Row>
      {note && <Text note>{note}</Text>}
      <div aria-live="polite">
        {result && (
          <Text size={13.5} color={result.isOk ? 'green' : 'error'}>
            {`${result.isOk ? '✅' : mark} ${result.text}`}
          </Text>
        )}
      </div>
    </Column>
  );
}
