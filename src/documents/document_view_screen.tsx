/*
 * Loads one document by its id and shows its heading and tags, then description, picture and text
 * where it has them. The title in the bar comes from the props and needs no answer from the
 * backend; everything below it waits for the load. The picture isn't part of that answer: the
 * browser fetches it from an address made from the id.
 */
import { useState } from 'react';
import { Api } from '../api/api';
import { DocumentApi } from '../api/document_calls';
import { Card, Column, ResponsiveCenter, Row } from '../kit/look/layout';
import { Text } from '../kit/look/text';
import { Heading } from '../kit/page/bar';
import { Loaded, useLoad } from '../kit/page/load';
import { Page } from '../kit/page/page';
import type { SavedArgs } from '../resume/resumable';
import { asFlag, asText, type JsonMap } from '../util/parse';
import './document_view.css';
import { DocumentTag } from './document_tag';

interface Props {
  id: number;
  /** Stands there until the document has come, and where it has none. */
  title: string;
}

/** A text or a picture of the library. */
export function DocumentViewScreen({ id, title }: Props) {
  // Loaded by the id alone: another id brings another document, another title doesn't.
  const document = useLoad(() => DocumentApi.documentDetail(id), [id], { again: 'never' });
  return (
    <Page title={title}>
      <Loaded of={document} retry={false}>
        {(document) => (
          <ResponsiveCenter maxWidth={760} padding={16}>
            <Content id={id} title={title} document={document} />
          </ResponsiveCenter>
        )}
      </Loaded>
    </Page>
  );
}

/**
 * `title` is the one from the props and heads the page only where the loaded document's own is
 * empty.
 */
function Content({ id, title, document }: Props & { document: JsonMap }) {
  const description = asText(document.description);
  // Trimmed before it is tested, so that a body of nothing but spaces counts as none and leaves no
  // empty card.
  const body = asText(document.body).trim();
  // Takes both the kind and the file: a text that has a file shows no picture, and an image
  // without one asks for no address.
  const hasPicture = document.kind === 'image' && asFlag(document.has_file);
  return (
    <Column gap={14}>
      <Heading>{asText(document.title) || title}</Heading>
      <Row gap={8} wrap>
        <DocumentTag>{asText(document.category_label)}</DocumentTag>
        {document.date_label != null && <DocumentTag>{asText(document.date_label)}</DocumentTag>}
      </Row>
      {description.trim() && <Text color="muted">{description}</Text>}
      {hasPicture && <Picture address={Api.I.docFileUrl(id)} label={asText(document.title)} />}
      {body && (
        <Card>
          <Text height={1.7} selectable>
            {body}
          </Text>
        </Card>
      )}
      {!body && !hasPicture && (
        <Text align="center" color="muted">
          কিছু লেখা নেই
        </Text>
      )}
    </Column>
  );
}

/**
 * Shows the picture until the browser reports that it can't be loaded, then a line of text in its
 * place. Nothing sets `failed` back, so the text stays as long as the component does.
 */
function Picture({ address, label }: { address: string; label: string }) {
  const [failed, setFailed] = useState(false);
  return failed ? (
    <Text color="muted">ছবিটি লোড হয়নি</Text>
  ) : (
    <img className="document-picture" src={address} alt={label} onError={() => setFailed(true)} />
  );
}

// Id and title are enough, as the document itself is loaded anew by its id.
DocumentViewScreen.resumeAs = ({ id, title }: Props) => ({ id, title });
DocumentViewScreen.resumeFrom = (saved: SavedArgs) => ({
  id: saved.int('id'),
  title: saved.text('title', ''),
});
