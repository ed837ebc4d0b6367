import { SheetHead } from '../../kit/layers/sheet_head';
import type { PageRoute } from '../../kit/page/navigator';
import { ReportForm } from '../../pages';

/** What a problem report is about. */
export interface ReportAbout {
  /** "EXAM" and "QUESTION" stay as they are; of the others the person may choose another. */
  category?: string;
  examEventId?: number;
  questionId?: number;
  presetSubject?: string;
}

export const ReportSheet = {
  /** Lets anybody report a problem, signed in or not. Resolves when the sheet has closed. */
  open: (page: PageRoute, screen: string, about: ReportAbout = {}): Promise<void> =>
    page.sheet<void>(
      (close) => (
        <>
          <SheetHead title="সমস্যা রিপোর্ট" />
          <ReportForm screen={screen} {...about} onSent={close} />
        </>
      ),
      { dismissible: 'back', label: 'সমস্যা রিপোর্ট' },
    ),
};
