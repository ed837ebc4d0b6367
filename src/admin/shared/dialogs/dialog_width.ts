/**
 * How wide the content of the console's dialogs is, as a CSS length: as many pixels as wished, at most
 * the window's width without 128, and at least 240.
 */
export const dialogWidth = (wished = 460): string => `max(240px, min(${wished}px, 100vw - 128px))`;
