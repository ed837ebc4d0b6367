/*
 * Opens a page where one drawn picture is shown in a zoomable box and as tiles that open it in
 * full. The tiles differ in what they carry: a plain one, a flagged one that can be removed, and
 * one whose source holds no image.
 */
import { Button } from '../src/kit/look/button';
import { Box, Column, Row } from '../src/kit/look/layout';
import { Zoomable } from '../src/kit/look/zoomable';
import { Page } from '../src/kit/page/page';
import { usePage } from '../src/kit/page/page_context';
import { PageTile } from '../src/widgets/pictures/page_tile';
import { openPicture } from '../src/widgets/pictures/picture_dialog';
import { Section } from './section';

/**
 * The drawing is encoded because its colours contain #, which would otherwise end the data and
 * begin a fragment of the URL.
 */
const PICTURE = `data:image/svg+xml,${encodeURIComponent(
  '<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 300 400"><rect width="300" height="400" fill="#f6f3ea"/><path d="M30 60h240M30 110h240M30 160h170" stroke="#27408b" stroke-width="6"/></svg>',
)}`;

export function Pictures() {
  const page = usePage();
  return (
    <Section title="Zoomable, PageTile, openPicture">
      <Button fit small onPress={() => void page.push(<PicturePage />)}>
        ছবির পাতা
      </Button>
    </Section>
  );
}

function PicturePage() {
  const page = usePage();
  // Shared by the three tiles, so even the one without an image opens this picture.
  const open = () => openPicture(page, PICTURE, 'পাতা 1');
  return (
    <Page title="ছবি">
      <Column gap={16} padding={16}>
        <Box height={360}>
          <Zoomable>
            <img src={PICTURE} alt="" />
          </Zoomable>
        </Box>
        <Row gap={14} wrap>
          <PageTile src={PICTURE} label="পাতা 1" onPress={open} />
          <PageTile src={PICTURE} label="পাতা 2" flagged onPress={open} onRemove={() => {}} />
          <PageTile src="data:," label="পাতা 3" onPress={open} />
        </Row>
      </Column>
    </Page>
  );
}
