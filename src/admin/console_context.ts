import { createContext, useContext } from 'react';

/** How a page of the console leads to another one. */
interface ConsoleWays {
  /** Whether there is a page of that number. A link to a page that isn't there is not shown. */
  has(page: number): boolean;
  go(page: number): void;
}

export const ConsoleContext = createContext<ConsoleWays>({ has: () => false, go: () => {} });

export const useConsole = (): ConsoleWays => useContext(ConsoleContext);
