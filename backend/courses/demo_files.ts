import type { CourseFile } from './courses';

/** One printed page. Its letters are those that every PDF reader has by itself. */
export function printedPage(...lines: string[]): CourseFile {
  const text = lines.map((line) => `(${line.replace(/[()\\]/g, '\\$&')}) Tj T*`).join('\n');
  const drawing = `BT /F 18 Tf 30 TL 60 760 Td\n${text}\nET`;
  const objects = [
    '<</Type/Catalog/Pages 2 0 R>>',
    '<</Type/Pages/Kids[3 0 R]/Count 1>>',
    '<</Type/Page/Parent 2 0 R/MediaBox[0 0 595 842]/Contents 4 0 R/Resources<</Font<</F 5 0 R>>>>>>',
    `<</Length ${drawing.length}>>stream\n${drawing}\nendstream`,
    '<</Type/Font/Subtype/Type1/BaseFont/Helvetica>>',
  ];
  let file = '%PDF-1.4\n';
  const places = objects.map((object, at) => {
    const place = file.length;
    file += `${at + 1} 0 obj\n${object}\nendobj\n`;
    return `${String(place).padStart(10, '0')} 00000 n \n`;
  });
  const table = `xref\n0 6\n0000000000 65535 f \n${places.join('')}`;
  const end = `trailer<</Size 6/Root 1 0 R>>\nstartxref\n${file.length}\n%%EOF\n`;
  return { mime: 'application/pdf', bytes: new TextEncoder().encode(file + table + end) };
}

/** A plan of the week as a picture. */
export function weekPicture(rows: string[]): CourseFile {
  const drawn = rows.map(
    (row, at) =>
      `<rect x="20" y="${80 + at * 64}" width="680" height="52" rx="10" fill="#e4f3f1"/><text x="44" y="${114 + at * 64}" font-size="24" fill="#1c1c1e">${row}</text>`,
  );
  const height = 100 + rows.length * 64;
  const picture = `<svg xmlns="http://www.w3.org/2000/svg" width="720" height="${height}" font-family="Noto Sans Bengali, sans-serif"><rect width="100%" height="100%" fill="#fffdf8"/><text x="24" y="52" font-size="30" font-weight="700" fill="#0f6a49">সাপ্তাহিক রুটিন</text>${drawn.join('')}</svg>`;
  return { mime: 'image/svg+xml', bytes: new TextEncoder().encode(picture) };
}
