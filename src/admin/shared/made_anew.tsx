import { type ReactNode, useContext } from 'react';
import { SeenContext } from '../../kit/page/page_context';

/** A view of `Tabs` that is loaded each time somebody turns to it: they decide by what is new. */
export const MadeAnew = ({ children }: { children: ReactNode }) =>
  useContext(SeenContext) && children;
