/*
 * Opens three pages for trying the document views: a set of short, awkward HTML samples, one long
 * text and a PDF. The HTML is held in constants put together once, as the module loads, and goes
 * to `HtmlBody` as it stands, with unclosed tags and broken pictures left in. The PDF is written
 * out here too, unless the address names another.
 */
import { Button } from '../src/kit/look/button';
import { Column, ResponsiveCenter, Row } from '../src/kit/look/layout';
import { Page } from '../src/kit/page/page';
import { usePage } from '../src/kit/page/page_context';
import { HtmlBody } from '../src/question_text/html_body';
import { bn } from '../src/util/digits';
import { inlinePdfView } from '../src/widgets/pdf/inline_pdf_view';
import { Section } from './section';

/** Opens a sheet of difficult documents. */
export function Documents() {
  // The sheets are created in the press handlers, so the gallery itself never has to lay out these
  // documents.
  const page = usePage();
  return (
    <Section title="HtmlBody, inlinePdfView">
      <Row gap={8}>
        <Button fit small onPress={() => void page.push(<DocumentSheet />)}>
          কঠিন নথি
        </Button>
        <Button fit small onPress={() => void page.push(<LongDocument />)}>
          দীর্ঘ নথি
        </Button>
        <Button fit small onPress={() => void page.push(<PdfSheet />)}>
          পিডিএফ
        </Button>
      </Row>
    </Section>
  );
}

/**
 * The keys of `DOCUMENTS` are the headings and the React keys at once. They appear in the order
 * written, which holds for names that are not whole numbers.
 */
function DocumentSheet() {
  return (
    <Page title="নথি">
      <ResponsiveCenter maxWidth={760} padding={16}>
        <Column gap={16}>
          {Object.entries(DOCUMENTS).map(([title, html]) => (
            <Section key={title} title={title}>
              <HtmlBody html={html} fontSize={14.5} />
            </Section>
          ))}
        </Column>
      </ResponsiveCenter>
    </Page>
  );
}

/**
 * One `HtmlBody` gets everything: 30 chapters of six points each and a table of 200 seats. The
 * roll numbers run from 100037 to 107400, and the rooms start again at 100 with every fortieth
 * seat.
 */
function LongDocument() {
  return (
    <Page title="দীর্ঘ নথি">
      <ResponsiveCenter maxWidth={760} padding={16}>
        <HtmlBody html={LONG} fontSize={14.5} />
      </ResponsiveCenter>
    </Page>
  );
}

/**
 * `PDF` is read from the address once, at loading, so a changed `pdf` parameter needs a reload.
 * The built-in file is percent-encoded because its own `%PDF` would otherwise be taken for an
 * escape. Its stream length, 47, counts the characters of the one text line and must change with
 * it. The second page has no contents and stays blank.
 */
function PdfSheet() {
  return (
    <Page title="পিডিএফ" fill>
      {inlinePdfView(PDF)}
    </Page>
  );
}

/** One that brings no font of its own, unless the gallery's address names another file. */
const PDF =
  new URLSearchParams(location.search).get('pdf') ??
  `data:application/pdf,${encodeURIComponent(`%PDF-1.4
1 0 obj <</Type/Catalog/Pages 2 0 R>> endobj
2 0 obj <</Type/Pages/Kids[3 0 R 6 0 R]/Count 2/MediaBox[0 0 400 300]>> endobj
3 0 obj <</Type/Page/Parent 2 0 R/Contents 4 0 R/Resources<</Font<</F 5 0 R>>>>>> endobj
4 0 obj <</Length 47>> stream
BT /F 36 Tf 40 220 Td (PDF, page by page) Tj ET
endstream endobj
6 0 obj <</Type/Page/Parent 2 0 R>> endobj
5 0 obj <</Type/Font/Subtype/Type1/BaseFont/Times-Roman>> endobj
trailer <</Root 1 0 R>>`)}`;

/**
 * Counts from 1, so `times(2, part)` is `part(1)` followed by `part(2)` with nothing between. It
 * must stand above `LONG`, which calls it while the module loads.
 */
const times = (count: number, part: (at: number) => string): string =>
  Array.from({ length: count }, (_, at) => part(at + 1)).join('');

/** A syllabus of many parts, then the seats of a large exam. */
const LONG = `
  ${times(
    30,
    (part) => `<h2>অধ্যায় ${bn(part)}</h2>
    <p>এই অধ্যায় থেকে <b>${bn(part % 7)}টি</b> প্রশ্ন আসে। আগের বছরের প্রশ্ন দেখে প্রস্তুতি নিন, তারপর মডেল টেস্ট দিন।</p>
    <ul>${times(6, (item) => `<li>বিষয় ${bn(item)}: সংজ্ঞা, প্রকারভেদ ও উদাহরণ</li>`)}</ul>`,
  )}
  <table><tr><th>রোল<th>নাম<th>কেন্দ্র<th>কক্ষ</tr>
    ${times(200, (seat) => `<tr><td>${bn(100000 + seat * 37)}<td>পরীক্ষার্থী ${bn(seat)}<td>ইডেন মহিলা কলেজ, ঢাকা<td>${bn(100 + (seat % 40))}`)}
  </table>`;

/**
 * Only the base64 part; the samples put the `data:` prefix in front.
 */
const DOT =
  'iVBORw0KGgoAAAANSUhEUgAAAAoAAAAKCAYAAACNMs+9AAAAFUlEQVR42mNkYPhfz0AEYBxVSF+FAP5FDvcfRYWgAAAAAElFTkSuQmCC';

/**
 * Many end tags are left out where HTML closes the element by itself. The lists start at 9 and 99,
 * so their numbers gain a digit on the way. In the timetable a date spans two rows, so the second
 * has one cell less. In the broken sample the quote opened at `href="x` runs on to the one after
 * `onerror=`, so by HTML's rules the script and image tags between them belong to the link's
 * address. The last word, repeated four times without a space, tries how overlong words are
 * wrapped.
 */
const DOCUMENTS = {
  'লেখা ও শিরোনাম': `
    <h1>বাংলাদেশ ব্যাংক সহকারী পরিচালক (জেনারেল) — পরীক্ষার নির্দেশিকা</h1>
    <p>পরীক্ষা শুরুর <b>৩০ মিনিট</b> আগে কেন্দ্রে <u>উপস্থিত</u> থাকুন; <s>সকাল ৯টায়</s>
    <mark>সকাল ১০টায়</mark> শুরু। জলের সংকেত H<sub>2</sub>O, ক্ষেত্রফল মি<sup>২</sup>।<br />
    <i>বিস্তারিত</i> <a href="https://example.org">এই ঠিকানায়</a>, কোড <code>BB-AD-২০২৬</code>।</p>
    <h3 style="text-align: center">মাঝখানের শিরোনাম</h3>
    <p style="text-align: center">মাঝখানে এক লাইন</p>
    <div style="text-align: right"><p>ডান পাশে স্বাক্ষর</p></div>
    <p><span style="color: red">লাল</span>, <span style="color: #1565c0">নীল</span>,
    <span style="color: white">সাদা</span>, <span style="color: #ffee58">হলুদ</span>,
    <span style="color: rgb(0, 0, 0)">কালো</span>, <span style="color: gray">ধূসর</span></p>
    <hr>
    <blockquote>“শিক্ষাই জাতির মেরুদণ্ড।”<p>— প্রবাদ</p></blockquote>
    <pre>SELECT roll, name, marks FROM results WHERE exam = 57 AND marks >= 40<br>ORDER BY marks DESC</pre>`,

  'তালিকার ভেতরে তালিকা': `
    <ol start="9">
      <li>বাংলা ভাষা ও সাহিত্য
        <ul>
          <li>ব্যাকরণ: সন্ধি, সমাস, কারক ও বিভক্তি, প্রকৃতি-প্রত্যয়, বাক্য রূপান্তর ও শুদ্ধিকরণ
            <ul><li>স্বরসন্ধি<li>ব্যঞ্জনসন্ধি<ol><li>নিপাতনে সিদ্ধ</ol></ul>
          <li>সাহিত্য
        </ul>
      <li><p>গণিত</p><p>পাটিগণিত, বীজগণিত, জ্যামিতি</p>
      <li>ইংরেজি
    </ol>
    <ol start="99"><li>নিরানব্বই<li>একশ</ol>`,

  রুটিন: `
    <table>
      <tr><th>তারিখ<th>বিষয়<th>সময়
      <tr><td rowspan="2">১২ মার্চ<td>বাংলা<td>১০:০০
      <tr><td>ইংরেজি<td>১১:৩০
      <tr><td colspan="3">১৩ মার্চ পরীক্ষা নেই
      <tr><td>১৪ মার্চ<td>গণিত ও মানসিক দক্ষতা
    </table>`,

  'চওড়া সারণি': `
    <table><caption>দেখা যায় না</caption><tbody>
      <tr><td>ক্রম</td><td>পদের নাম</td><td>পরীক্ষার তারিখ</td><td>কেন্দ্র</td><td>পূর্ণমান</td><td>প্রার্থী</td><td>মন্তব্য</td></tr>
      ${['সহকারী পরিচালক (জেনারেল)', 'অফিসার (ক্যাশ)', 'সিনিয়র অফিসার']
        .map(
          (post, at) => `<tr><td>${'১২৩'[at]}</td><td>${post}</td><td>১২ মার্চ ২০২৬, বৃহস্পতিবার</td>
          <td>ইডেন মহিলা কলেজ, আজিমপুর, ঢাকা</td><td>১০০</td><td>১,২৩,৪৫৬</td>
          <td>প্রবেশপত্র <b>রঙিন</b> প্রিন্ট করে আনতে হবে, মোবাইল ফোন নিষেধ<ul><li>কলম<li>ঘড়ি নয়</ul></td></tr>`,
        )
        .join('')}
    </tbody></table>`,

  'সারণির ভেতরে সারণি': `
    <table><tr><th>বিষয়<th>অধ্যায়
      <tr><td>গণিত<td><table><tr><td>পাটিগণিত<td>১০<tr><td>বীজগণিত<td>১৫</table>
      <tr><td>বিজ্ঞান<td><table><tr><td>পদার্থ<td>রসায়ন<td>জীববিজ্ঞান<td>তথ্যপ্রযুক্তি<td>পরিবেশ</table>
    </table>`,

  ছবি: `
    <p>লেখার <span>মাঝে <img src="data:image/png;base64,${DOT}"> ছবি</span>, তারপর নিজের জায়গায়:
    <img src="data:image/png;base64,${DOT}">ওয়েব থেকে:<img src="https://example.org/picture.png">
    আর যেগুলো আসে না:<img src="/app/missing.png"><img src="data:image/png;base64,bm90IGEgcGljdHVyZQ==">
    <img src="data:image/png;base64,%%%"><img></p>`,

  'ভাঙা লেখা': `
    </div><b>বন্ধ হয়নি <i>দুটোই</b> এখানে শেষ <a href="x
    <script>alert('কিছু হয় না')</script><img src=x onerror="document.title = 'ভাঙা'">
    <!-- মন্তব্য --> ৩ < ৫ &amp;&amp; ৭ > ২ &copy; &#2453;&#x995; &amp;lt; <তারিখ>
    ${'অতিদীর্ঘএকটাইশব্দযারমাঝেফাঁকানেই'.repeat(4)}`,
};
