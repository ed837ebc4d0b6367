import { Folder } from 'lucide-react';
import { Empty } from '../kit/look/empty';
import { ResponsiveCenter } from '../kit/look/layout';
import { Page } from '../kit/page/page';
import type { RecordMap } from '../util/parse';
import { DocumentCards } from './document_cards';

/** The documents of a category that lie in none of its folders, as the hub had them. */
export const LooseDocumentsScreen = ({ documents }: { documents: readonly RecordMap[] }) => (
  <Page title="অন্যান্য" fill>
    {documents.length > 0 ? (
      <ResponsiveCenter maxWidth={760} padding={16}>
        <DocumentCards documents={documents} />
      </ResponsiveCenter>
    ) : (
      <Empty icon={<Folder size={40} />}>এই ফোল্ডারে এখনো কিছু নেই</Empty>
    )}
  </Page>
);
