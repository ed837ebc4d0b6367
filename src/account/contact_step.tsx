/*
 * Asks for the contact to which a code goes, plus name and optional email when `isNew`. The typed
 * text lives with the caller: each field reports a whole new `Applicant` through `onType` and is
 * redrawn from `typed`. Both ways onward, sending a code and having one at hand, pass through
 * `withContact`, which hands on a tidied copy or throws a `Refusal` that names the field.
 */
import { Form } from '../kit/fields/form';
import { TextField } from '../kit/fields/text_field';
import { Button } from '../kit/look/button';
import { Refusal } from '../util/failure';
import { CodeAtHand } from './code_at_hand';
import { type Applicant, readApplicant } from './code_flow';

/** Who wants a code: a newcomer with a name, or somebody whose password is forgotten. */
export function ContactStep(props: {
  isNew: boolean;
  typed: Applicant;
  onType: (typed: Applicant) => void;
  onSend: (to: Applicant) => Promise<unknown>;
  onCodeAtHand: (to: Applicant) => void;
}) {
  const { isNew, typed } = props;

  // Returns what `go` returns, so the promise of `onSend` reaches the form through `submit`.
  const withContact = (go: (to: Applicant) => unknown) => {
    const to = readApplicant(typed);
    // The length is taken after trimming: "  12345 " counts 5 and is refused, "123456" counts 6
    // and goes on.
    if (to.contact.length >= 6) return go(to);
    throw new Refusal(isNew ? 'সঠিক মোবাইল নম্বর দিন।' : 'মোবাইল নম্বর বা ইমেইল দিন।', 'contact');
  };
  const submit = () => {
    // The name comes first, so with both fields empty the refusal is about the name. The way by a
    // code at hand skips this check.
    if (isNew && !typed.name.trim()) throw new Refusal('নাম লিখুন।', 'name');
    return withContact(props.onSend);
  };

  return (
    <Form byEnter onSubmit={submit} gap={16}>
      {isNew && (
        <TextField
          label="নাম"
          value={typed.name}
          onChange={(name) => props.onType({ ...typed, name })}
          name="name"
          autoComplete="name"
          autoCapitalize="words"
          enterKeyHint="next"
          data-key="name"
        />
      )}
      <TextField
        label={isNew ? 'মোবাইল নম্বর' : 'মোবাইল নম্বর বা ইমেইল'}
        value={typed.contact}
        onChange={(contact) => props.onType({ ...typed, contact })}
        name={isNew ? 'tel' : 'username'}
        autoComplete={isNew ? 'tel' : 'username'}
        inputMode={isNew ? 'tel' : 'text'}
        autoCapitalize="none"
        data-key="contact"
      />
      {isNew && (
        <TextField
          label="ইমেইল (ঐচ্ছিক)"
          value={typed.email}
          onChange={(email) => props.onType({ ...typed, email })}
          name="email"
          autoComplete="email"
          inputMode="email"
        />
      )}
      <Button submit>কোড পাঠান</Button>
      <CodeAtHand onPress={() => withContact(props.onCodeAtHand)} />
    </Form>
  );
}
