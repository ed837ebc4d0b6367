/** What a course teaches, part by part, and as one document. */
export interface Syllabus {
  id: number;
  /**
   * Refers to the `id` of a track: 3 below is the বিসিএস preliminary of `demoTracks`, and 2 the
   * combined bank one.
   */
  trackId: number;
  title: string;
  /**
   * May be empty, as in the second demo syllabus, whose content is in `parts` alone.
   */
  html: string;
  /**
   * A part may have a title and empty `details`, like the last one of syllabus 2.
   */
  parts: { title: string; details: string }[];
}

/**
 * A function and not a constant, so that each call builds new objects and a change to one result
 * does not show in the next.
 */
export const demoSyllabi = (): Syllabus[] => [
  {
    id: 1,
    trackId: 3,
    title: 'বিসিএস প্রিলিমিনারি — সম্পূর্ণ প্রস্তুতি',
    html: `<p>২০০ নম্বর, সময় <b>২ ঘণ্টা</b>। প্রতি ভুল উত্তরে ০.৫০ নম্বর কাটা যায়।</p>
<table><tr><th>বিষয়</th><th>নম্বর</th></tr>
<tr><td>বাংলা ভাষা ও সাহিত্য</td><td>৩৫</td></tr>
<tr><td>ইংরেজি ভাষা ও সাহিত্য</td><td>৩৫</td></tr>
<tr><td>সাধারণ জ্ঞান</td><td>৫০</td></tr>
<tr><td>গাণিতিক যুক্তি</td><td>১৫</td></tr></table>`,
    parts: [
      {
        title: 'বাংলা ব্যাকরণ',
        details: 'ধ্বনি ও বর্ণ, সন্ধি, সমাস, কারক ও বিভক্তি, বানান ও বাক্যশুদ্ধি।',
      },
      {
        title: 'বাংলা সাহিত্য',
        details: 'প্রাচীন ও মধ্যযুগ; আধুনিক যুগের কবি, লেখক ও তাঁদের প্রধান রচনা।',
      },
      {
        title: 'গাণিতিক যুক্তি',
        details: 'শতকরা, লাভ-ক্ষতি, অনুপাত, বীজগণিতের সূত্র, সম্ভাবনা ও জ্যামিতি।',
      },
    ],
  },
  {
    id: 2,
    trackId: 2,
    title: 'ব্যাংক সিনিয়র অফিসার — MCQ',
    html: '',
    parts: [
      { title: 'English', details: 'Grammar, vocabulary, analogy, sentence completion.' },
      { title: 'গণিত', details: 'সময় ও কাজ, নৌকা ও স্রোত, সুদকষা, মিশ্রণ।' },
      { title: 'কম্পিউটার ও তথ্যপ্রযুক্তি', details: '' },
    ],
  },
];
