import { useState } from 'react';
import { ownThings } from '../../../util/own_things';

const kept = ownThings<unknown>();

/**
 * What somebody enters in a dialog. If sending it fails, it is kept, and the next dialog about the same thing
 * begins with it.
 */
export function useKept<Entry>(about: string, empty: Entry) {
  const [entry, enter] = useState(() => (kept.get(about) as Entry | undefined) ?? empty);
  const drop = () => void kept.delete(about);
  return {
    entry,
    enter,
    /** Forgets the entry: it has arrived after all, though the answer was lost. */
    drop: () => {
      drop();
      enter(empty);
    },
    /** Sends the entry, and forgets it then. Where `send` answers false, nothing was sent, and it is kept. */
    sending: async <T>(send: (entry: Entry) => Promise<T>): Promise<T> => {
      kept.set(about, entry);
      const reply = await send(entry);
      if (reply !== false) drop();
      return reply;
    },
  };
}

/** `useKept` for a single text, which is sent trimmed. */
export function useKeptText(about: string) {
  const { entry, enter, drop, sending } = useKept(about, '');
  return {
    /** For the `TextField`. */
    field: { value: entry, onChange: enter },
    drop,
    sending: <T>(send: (text: string) => Promise<T>): Promise<T> =>
      sending((text) => send(text.trim())),
  };
}
