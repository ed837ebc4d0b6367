import { webOrigin } from '../../api/backend_address';
import { copyToClipboard } from '../../kit/layers/copy_text';
import type { PageRoute } from '../../kit/page/navigator';

/** Leads to an exam's invitation, for whoever may sit it. */
export const examShareLink = (examId: number): string => `${webOrigin}/app/?exam=${examId}`;

/** Copies it and says so; `tellLink` shows which link that was. */
export function copyExamLink(
  page: PageRoute,
  examId: number,
  { tellLink = false } = {},
): Promise<boolean> {
  const link = examShareLink(examId);
  return copyToClipboard(page, link, tellLink ? { okMessage: `লিংক কপি হয়েছে — ${link}` } : {});
}
