import './page_zoom_screen.css';
import { useState } from 'react';
import { Page } from '../../../kit/page/page';
import { asText, type JsonMap } from '../../../util/parse';
import { PageArrows } from '../../../widgets/pictures/page_arrows';
import { PaperPicture } from '../../../widgets/question_paper/paper_picture';

interface Props {
  pages: readonly JsonMap[];
  /** The page that it opens with, from 0. */
  initial: number;
}

/** The photos of a script on a black ground, one at a time. Each begins whole. */
export function PageZoomScreen({ pages, initial }: Props) {
  const [at, setAt] = useState(initial);
  const title = `পাতা ${at + 1}/${pages.length}`;
  return (
    <div className="page-zoom">
      <Page
        title={title}
        dark
        fill
        actions={<PageArrows at={at} count={pages.length} onGo={setAt} />}
      >
        <PaperPicture
          key={at}
          url={asText(pages[at]?.url)}
          failure="ছবিটা খোলা গেল না"
          label={title}
        />
      </Page>
    </div>
  );
}
