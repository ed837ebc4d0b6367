/*
 * Shows the text inputs in two sections: a sign-in form, and a mixed set of single fields with a
 * small form among them. The text of each editable field lives in its component's state, going
 * down as `value` and coming back through `onChange`, so a handler can change what was typed
 * before it is shown. Submitting reads that state and answers with a snack; nothing is sent
 * anywhere.
 */
import { Phone, Type } from 'lucide-react';
import { useRef, useState } from 'react';
import { Chip, ChipRow } from '../src/kit/fields/chips';
import { CodeField } from '../src/kit/fields/code_field';
import type { TextFieldHandle } from '../src/kit/fields/field_handle';
import { Form } from '../src/kit/fields/form';
import { NumberField } from '../src/kit/fields/number_field';
import { PasswordField } from '../src/kit/fields/password_field';
import { TextField } from '../src/kit/fields/text_field';
import { showSnack } from '../src/kit/layers/messenger';
import { Button } from '../src/kit/look/button';
import { Box, Row } from '../src/kit/look/layout';
import { Text } from '../src/kit/look/text';
import { readDecimal } from '../src/util/typed_number';
import { Section } from './section';

export function Fields() {
  return (
    <>
      <SignIn />
      <Texts />
    </>
  );
}

/** A form as the browser's password manager likes it. */
function SignIn() {
  const [contact, setContact] = useState('');
  const [password, setPassword] = useState('');
  const [error, setError] = useState('');
  return (
    <Section title="Form">
      <Form
        byEnter
        onSubmit={() => {
          // The error is set on both paths, so a submit with a password also clears the message
          // left by an earlier empty one. Only the password is checked here: an empty contact
          // still gets through.
          setError(password ? '' : 'পাসওয়ার্ড দিন');
          if (password) showSnack(`${contact} / ${password}`);
        }}
      >
        <TextField
          label="মোবাইল নম্বর বা ইমেইল"
          hint="01XXXXXXXXX"
          value={contact}
          onChange={setContact}
          inputMode="email"
          autoComplete="username"
          enterKeyHint="next"
          leading={<Phone size={20} />}
        />
        <PasswordField
          label="পাসওয়ার্ড"
          value={password}
          onChange={setPassword}
          error={error}
          enterKeyHint="go"
        />
        <Button submit>লগইন করুন</Button>
      </Form>
    </Section>
  );
}

function Texts() {
  // Feeds the field and also the quoted line at the end of the section, where the quotes make
  // leading and trailing spaces in the state visible.
  const [message, setMessage] = useState('');
  const [price, setPrice] = useState('500');
  // The change handler caps this at 500 while typing: '501' becomes '500', while '500' and '050'
  // stay as typed. An emptied field stays empty, because Number('') is 0 and the original string
  // is kept. The limit of three characters alone would let 999 in.
  const [order, setOrder] = useState('');
  // Kept as the typed string, so that half-typed input is not rewritten on each key. It goes
  // through `readDecimal` only when the form is submitted, with 'নেই' as the second argument.
  const [marks, setMarks] = useState('');
  const [fee, setFee] = useState('0');
  const [reply, setReply] = useState('');
  const [code, setCode] = useState('');
  const [key, setKey] = useState('');
  // Lets the chip below put '{name}' into the message through the field's own handle, instead of
  // appending it to the state. The handle is null until the field is mounted, hence the optional
  // call.
  const field = useRef<TextFieldHandle>(null);
  return (
    <Section title="TextField">
      <TextField
        ref={field}
        label="বার্তা"
        hint="বাংলায় লিখলে ৭০ অক্ষরে এক সেগমেন্ট"
        value={message}
        onChange={setMessage}
        lines={[3, 8]}
        limit={160}
        data-key="message"
      />
      <ChipRow keepFocus>
        <Chip onPress={() => field.current?.insert('{name}')}>{'{name} বসান'}</Chip>
      </ChipRow>
      <Row gap={8} align="start">
        <Box grow={2}>
          <TextField
            label="রোল নম্বর"
            helper="শুধু অঙ্ক"
            value={price}
            onChange={setPrice}
            digits
            data-key="price"
          />
        </Box>
        <Box grow>
          <TextField
            label="ক্রম"
            value={order}
            onChange={(next) => setOrder(Number(next) > 500 ? '500' : next)}
            digits
            limit={3}
            counter={false}
            data-key="order"
          />
        </Box>
      </Row>
      <Form gap={8} onSubmit={() => showSnack(`নম্বর: ${readDecimal(marks, 'নেই')}`)}>
        <NumberField decimal label="নম্বর" value={marks} onChange={setMarks} data-key="marks" />
        <NumberField label="ফি (৳)" helper="০ = ফ্রি" value={fee} onChange={setFee} data-key="fee" />
        <Button submit fit small>
          সেভ
        </Button>
      </Form>
      <TextField
        small
        hint="জবাব লিখুন…"
        value={reply}
        onChange={setReply}
        lines={[1, 4]}
        onSubmit={() => {
          // `reply` is a constant of this render, so clearing the state on the next line cannot
          // empty the snack.
          showSnack(reply);
          setReply('');
        }}
        enterKeyHint="send"
        leading={<Type size={18} />}
        data-key="reply"
      />
      <CodeField value={code} onChange={setCode} onSubmit={() => showSnack(code)} />
      <TextField
        label="API key"
        helper="খালি রাখলে আগেরটাই থাকবে।"
        value={key}
        onChange={setKey}
        obscured
      />
      <TextField label="বদলানো যায় না" value="২০২৬" onChange={() => {}} disabled />
      <Text color="muted" size={12}>
        {`“${message}”`}
      </Text>
    </Section>
  );
}
