import './course_document.css';
import { SquareArrowOutUpRight } from 'lucide-react';
import { useRef, useState } from 'react';
import { Api } from '../../api/api';
import { openLink } from '../../kit/layers/open_link';
import { Button, Spinner } from '../../kit/look/button';
import { Column } from '../../kit/look/layout';
import { Text } from '../../kit/look/text';
import { useNear } from '../../kit/look/use_near';
import { HtmlBody } from '../../question_text/html_body';
import { asText, type JsonMap } from '../../util/parse';
import { inlinePdfView } from '../pdf/inline_pdf_view';

interface Props {
  courseId: number;
  slot: 'routine' | 'syllabus';
  /** A text itself; of a picture or a PDF only that there is one. */
  doc: JsonMap;
}

/** Whether a course has the document, in whatever form. */
export const isDocument = ({ type }: JsonMap): boolean =>
  ['text', 'html', 'image', 'pdf'].includes(asText(type));

/** A routine or a syllabus as the administrators gave it. */
export function CourseDocument({ courseId, slot, doc }: Props) {
  const address = Api.I.courseAssetUrl(courseId, slot);
  switch (doc.type) {
    case 'text':
    case 'html':
      return asText(doc.html).trim() ? (
        <HtmlBody html={asText(doc.html)} fontSize={14.5} />
      ) : (
        <Text height={1.65}>{asText(doc.text).trim() || '—'}</Text>
      );
    case 'image':
      return <Picture address={address} />;
    case 'pdf':
      return <Pdf address={address} />;
    default:
      return null;
  }
}

/** It is fetched when somebody comes near it: a page may hold those of many courses. */
function Pdf({ address }: { address: string }) {
  const box = useRef<HTMLDivElement>(null);
  const isNear = useNear(box);
  return (
    <Column gap={10}>
      <div ref={box} className="course-pdf">
        {isNear && inlinePdfView(address)}
      </div>
      <Button
        kind="outlined"
        icon={<SquareArrowOutUpRight size={18} />}
        onPress={() => openLink(address)}
      >
        আলাদা করে খুলুন / ডাউনলোড
      </Button>
    </Column>
  );
}

function Picture({ address }: { address: string }) {
  const [state, setState] = useState<'loading' | 'there' | 'lost'>('loading');
  if (state === 'lost') return <Text note>ছবি লোড হয়নি</Text>;
  return (
    <>
      {state === 'loading' && (
        <Column align="center" justify="center" minHeight={240}>
          <Spinner color="primary" />
        </Column>
      )}
      <img
        className="course-picture"
        src={address}
        alt=""
        onLoad={() => setState('there')}
        onError={() => setState('lost')}
      />
    </>
  );
}
