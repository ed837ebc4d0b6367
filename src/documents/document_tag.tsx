import { Pill } from '../kit/look/pill';

/** What a document is, or from when: a quiet grey label. */
export const DocumentTag = ({ children }: { children: string }) => (
  <Pill border="hairline">{children}</Pill>
);
