import type { ReactNode } from 'react';
import type { PageRoute } from '../../kit/page/navigator';
import type { JsonMap } from '../../util/parse';
import type { Value } from '../../util/value';

export interface PaperOptions {
  initial?: number;
  /** Above the page: the clock. */
  top?: ReactNode;
  /** At the foot: photos and handing in. */
  bottom?: ReactNode;
  /** The viewer closes itself when this turns true. */
  hide?: Value<boolean>;
}

/** The viewer comes with `paper/`; until then none opens. */
export const openQuestionPaper = async (
  _page: PageRoute,
  _files: JsonMap[],
  _options?: PaperOptions,
): Promise<void> => {};

export const PaperCard = (_props: {
  files: JsonMap[];
  canUpload: boolean;
  onOpen: (index: number) => unknown;
}): ReactNode => null;

export const AnswerKeyCard = (_props: { files: JsonMap[] }): ReactNode => null;
