/** A document's size as its cards and rows tell it, in ASCII digits: ‘640 KB’, ‘1.3 MB’. */
export const sizeLabel = (kilobytes: number): string =>
  kilobytes < 1024
    ? `${kilobytes} KB`
    : `${(Math.floor((kilobytes * 10) / 1024 + 0.5) / 10).toFixed(1)} MB`;
