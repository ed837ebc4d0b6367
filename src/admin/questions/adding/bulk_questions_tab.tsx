import { Column, Divider, ResponsiveCenter } from '../../../kit/look/layout';
import { Page } from '../../../kit/page/page';
import { DocxImportCard } from '../word_import/docx_import_card';
import { CsvBox } from './csv_box';
import { ImportQuestionsCard } from './import_questions_card';
import { SingleQuestionForm } from './single_question_form';
import { TagExistingCard } from './tag_existing_card';

/** All ways to add questions to the bank: a file, one by one, as pasted text, as CSV. */
export function BulkQuestionsTab() {
  return (
    <Page embedded>
      {/* A message at the foot leaves the button free that the page ends with. */}
      <ResponsiveCenter maxWidth={820} padding={[14, 12, 88, 12]}>
        <Column gap={16}>
          <DocxImportCard />
          <Divider />
          <SingleQuestionForm />
          <Divider />
          <ImportQuestionsCard />
          <Divider />
          <TagExistingCard />
          <Divider />
          <CsvBox />
        </Column>
      </ResponsiveCenter>
    </Page>
  );
}
