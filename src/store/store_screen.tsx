import { Page } from '../kit/page/page';
import type { SavedArgs } from '../resume/resumable';
import { StoreListView } from './store_list';

interface Props {
  type: string;
  title: string;
}

/** One kind of things by itself, as earlier versions opened it: a restart brings it back. */
export function StoreScreen({ type, title }: Props) {
  return (
    <Page title={title} fill>
      <StoreListView type={type} title={title} />
    </Page>
  );
}

StoreScreen.resumeAs = ({ type, title }: Props) => ({ type, title });
StoreScreen.resumeFrom = (saved: SavedArgs): Props => ({
  type: saved.text('type'),
  title: saved.text('title', ''),
});
