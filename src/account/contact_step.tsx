import { Form } from '../kit/fields/form';
import { TextField } from '../kit/fields/text_field';
import { useSending } from '../kit/fields/use_sending';
import { showSnack } from '../kit/layers/messenger';
import { Button } from '../kit/look/button';
import { Column } from '../kit/look/layout';
import { type Applicant, readApplicant } from './code_flow';

/** Who wants a code: a newcomer with a name, or somebody whose password is forgotten. */
export function ContactStep(props: {
  isNew: boolean;
  typed: Applicant;
  onType: (typed: Applicant) => void;
  onSend: (to: Applicant) => Promise<unknown>;
  /** The code is there already: phones end the client while its owner reads it elsewhere. */
  onCodeAtHand: (to: Applicant) => void;
}) {
  const { isNew, typed } = props;
  const [busy, send] = useSending();

  const withContact = (go: (to: Applicant) => unknown) => {
    const to = readApplicant(typed);
    if (to.contact.length >= 6) go(to);
    else showSnack(isNew ? 'সঠিক মোবাইল নম্বর দিন।' : 'মোবাইল নম্বর বা ইমেইল দিন।');
  };
  const submit = () => {
    if (isNew && !typed.name.trim()) showSnack('নাম লিখুন।');
    else withContact((to) => send(() => props.onSend(to)));
  };

  return (
    <Form onSubmit={submit} gap={16}>
      {isNew && (
        <TextField
          label="নাম"
          value={typed.name}
          onChange={(name) => props.onType({ ...typed, name })}
          name="name"
          autoComplete="name"
          autoCapitalize="words"
          enterKeyHint="next"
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
      <Button submit busy={busy}>
        কোড পাঠান
      </Button>
      <Column align="center">
        <Button kind="text" disabled={busy} onPress={() => withContact(props.onCodeAtHand)}>
          কোড পেয়েছি
        </Button>
      </Column>
    </Form>
  );
}
