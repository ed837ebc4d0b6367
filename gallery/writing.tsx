/*
 * Shows the writing parts of the admin side in two gallery sections, each field with its text in
 * local state so that it can be typed in. The paste box and the body under it share one HTML
 * state, so what a paste changes in the box is drawn below at once.
 */
import { useState } from 'react';
import { DocPasteBox } from '../src/admin/shared/writing/doc_paste_box';
import { ExplanationEditor } from '../src/admin/shared/writing/explanation_editor';
import { MathField } from '../src/admin/shared/writing/math_field';
import { HtmlBody } from '../src/question_text/html_body';
import { Section } from './section';

/**
 * The heading, the `&amp;` and the table give the box and the body more than plain text to show
 * from the start.
 */
const STORED = `<h3>সিলেবাস</h3><p>পাটিগণিত &amp; বীজগণিত</p>
<table><tr><td>বাংলা</td><td>৩৫</td></tr><tr><td>ইংরেজি</td><td>৩৫</td></tr></table>`;

/** What questions and documents are written with. */
export function Writing() {
  const [stem, setStem] = useState('$X_{i}$ এর মান কত?');
  const [option, setOption] = useState('');
  const [explanation, setExplanation] = useState('');
  const [html, setHtml] = useState(STORED);
  return (
    <>
      <Section title="MathField, ExplanationEditor">
        <MathField label="প্রশ্ন" lines={[2, 6]} value={stem} onChange={setStem} />
        <MathField small label="অপশন" value={option} onChange={setOption} />
        <ExplanationEditor
          label="ব্যাখ্যা"
          minLines={3}
          value={explanation}
          onChange={setExplanation}
        />
      </Section>
      <Section title="DocPasteBox">
        <DocPasteBox html={html} onChange={setHtml} />
        <HtmlBody html={html} fontSize={14} />
      </Section>
    </>
  );
}
