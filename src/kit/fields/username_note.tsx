/** Tells the browser, which offers to keep a new password, whose it is. */
export function UsernameNote({ value }: { value: string }) {
  return (
    <input type="text" name="username" autoComplete="username" value={value} readOnly hidden />
  );
}
