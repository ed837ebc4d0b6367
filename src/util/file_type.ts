const TYPES = new Map([
  ['jpg', 'image/jpeg'],
  ['jpeg', 'image/jpeg'],
  ['png', 'image/png'],
  ['webp', 'image/webp'],
  ['pdf', 'application/pdf'],
  ['csv', 'text/csv'],
  ['txt', 'text/plain'],
  ['xlsx', 'application/vnd.openxmlformats-officedocument.spreadsheetml.sheet'],
]);

/** Up to five letters and digits: "Dr. Rahman" and "রুটিন ২.০৩" have none. */
const ENDING = /\.(?=\d*[a-z])([a-z\d]{1,5})$/i;

/** The ending of a file's name in small letters, without its dot; empty where there is none. */
export const endingOf = (name: string): string => ENDING.exec(name)?.[1]?.toLowerCase() ?? '';

/** The media type of a file that the client sends, by the ending of its name. */
export const fileType = (name: string): string | undefined => TYPES.get(endingOf(name));

/** The media type of a picture that the client sends: without a known ending it counts as a photo. */
export function pictureType(name: string): string {
  const type = fileType(name);
  return type?.startsWith('image/') ? type : 'image/jpeg';
}
