import { ResponsiveCenter } from '../../../kit/look/layout';
import { Page } from '../../../kit/page/page';
import { DocxImportCard } from './docx_import_card';

/** Adds many questions to the bank at once. */
export function BulkQuestionsTab() {
  return (
    <Page embedded>
      {/* A message at the foot leaves the button free that the page ends with. */}
      <ResponsiveCenter maxWidth={820} padding={[14, 12, 88, 12]}>
        <DocxImportCard />
      </ResponsiveCenter>
    </Page>
  );
}
