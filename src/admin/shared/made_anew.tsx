import { type ReactNode, useContext } from 'react';
import { SeenContext } from '../../kit/page/page_context';

/** A view of `Tabs` that is made and loaded anew each time its tab is opened. */
export const MadeAnew = ({ children }: { children: ReactNode }) =>
  useContext(SeenContext) && children;
