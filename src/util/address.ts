/**
 * A text as a part of an address. One that was cut in the middle of an emoji, as a name in a reply may
 * be, would otherwise throw.
 */
export const inAddress = (text: string): string => encodeURIComponent(text.toWellFormed());
