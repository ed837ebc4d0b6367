/*
 * Lays out the Word import card as an embedded page, centred and at most 820 wide, with no state
 * of its own.
 */
import { Box, ResponsiveCenter } from '../../../kit/look/layout';
import { Page } from '../../../kit/page/page';
import { DocxImportCard } from './docx_import_card';

/** Adds many questions to the bank at once. */
export function BulkQuestionsTab() {
  return (
    <Page embedded>
      <Box padding={[14, 12, 24, 12]}>
        <ResponsiveCenter maxWidth={820}>
          <DocxImportCard />
        </ResponsiveCenter>
      </Box>
    </Page>
  );
}
