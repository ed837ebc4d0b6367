/*
 * Changes the password of a signed-in person, who has to give the present one too. The request
 * runs inside `surely`, whose second call can find out whether a change with a lost reply went
 * through.
 */
import { useState } from 'react';
import { ProfileApi } from '../api/profile_calls';
import { Form } from '../kit/fields/form';
import { PasswordField } from '../kit/fields/password_field';
import { UsernameNote } from '../kit/fields/username_note';
import { showSnack } from '../kit/layers/messenger';
import { Button } from '../kit/look/button';
import { surely } from '../util/surely';

/** A new password in place of the present one. */
export function PasswordChange({ username }: { username: string }) {
  const [current, setCurrent] = useState('');
  const [next, setNext] = useState('');
  const change = async () => {
    // Neither password is trimmed, so spaces count as typed.
    if (!current || !next) return showSnack('এখনকার পাসওয়ার্ড আর নতুন পাসওয়ার্ড দিন।');
    await surely(
      `password of ${username}`,
      () => ProfileApi.changePassword(current, next),
      // If it was changed, the backend takes the new password as the present one.
      () => ProfileApi.changePassword(next, next).then(() => true),
      (isChanged) => isChanged,
      null,
    );
    // Reached only when `surely` has not thrown: after a failure both fields keep their text for
    // another try, and no success is reported.
    setCurrent('');
    setNext('');
    showSnack('পাসওয়ার্ড বদলানো হয়েছে');
  };
  return (
    <Form onSubmit={change}>
      <UsernameNote value={username} />
      <PasswordField
        label="এখনকার পাসওয়ার্ড"
        value={current}
        onChange={setCurrent}
        enterKeyHint="next"
      />
      <PasswordField label="নতুন পাসওয়ার্ড" value={next} onChange={setNext} isNew enterKeyHint="done" />
      <Button submit>পাসওয়ার্ড বদলান</Button>
    </Form>
  );
}
