import { useState } from 'react';
import { ownThings } from '../../../util/own_things';

const kept = ownThings<unknown>();

/**
 * What somebody enters in a dialog. Where sending it fails it is kept, and the next dialog about the same
 * thing starts with it.
 */
export function useKept<Entry>(about: string, empty: Entry) {
  const [entry, enter] = useState(() => (kept.get(about) as Entry | undefined) ?? empty);
  const drop = () => void kept.delete(about);
  return {
    entry,
    enter,
    /** It has arrived, though nobody heard so. */
    drop: () => {
      drop();
      enter(empty);
    },
    /** Answers false where nothing was sent: then it is kept too. */
    sending: async <T>(send: (entry: Entry) => Promise<T>): Promise<T> => {
      kept.set(about, entry);
      const reply = await send(entry);
      if (reply !== false) drop();
      return reply;
    },
  };
}

/** The same for a single text, which is sent without the blanks around it. */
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
