const LINES = [
  'বাংলাদেশের অর্থনীতিতে কৃষির অবদান',
  'কৃষি এদেশের মানুষের প্রধান পেশা। জাতীয় আয়ের',
  'একটি বড় অংশ আসে কৃষি থেকে। গ্রামের মানুষ',
  'ধান, পাট, চা ও সবজি চাষ করে জীবন চালায়।',
  'রপ্তানি আয়েও পাট ও চায়ের ভূমিকা আছে।',
  '',
  'তবে সেচ, সার ও ন্যায্য দামের অভাবে কৃষক',
  'অনেক সময় ক্ষতির মুখে পড়ে। তাই সরকারের',
  'উচিত সহজ ঋণ ও সংরক্ষণের ব্যবস্থা করা।',
];

/** What a phone makes of a handwritten page: ruled, a little grey, darker at its edges. */
export function photoOfPage(number: number): string {
  const canvas = document.createElement('canvas');
  canvas.width = 900;
  canvas.height = 1200;
  const page = canvas.getContext('2d')!;
  const light = page.createRadialGradient(450, 500, 200, 450, 600, 900);
  light.addColorStop(0, '#f3f0e6');
  light.addColorStop(1, '#c9c4b4');
  page.fillStyle = light;
  page.fillRect(0, 0, 900, 1200);
  page.strokeStyle = '#9fb4cc';
  // A rectangle without height strokes as a single line. It starts and ends outside the canvas, so
  // its ends do not show.
  for (let y = 150; y < 1200; y += 60) page.strokeRect(-5, y, 910, 0);
  page.strokeStyle = '#d08a8a';
  page.strokeRect(90, -5, 0, 1210);
  page.fillStyle = '#27355e';
  page.font = 'italic 34px NotoSansBengali, sans-serif';
  // Baselines sit 10 pixels above the rules: the first at 140 over the rule at 150. The empty text
  // leaves one ruled line blank.
  for (const [at, line] of LINES.entries()) page.fillText(line, 110, 140 + at * 60);
  page.fillText(`— ${number} —`, 420, 1130);
  return canvas.toDataURL('image/jpeg', 0.8);
}
