/** From this width on, in pixels, the home has a sidebar. */
const SIDEBAR_FROM = 900;

export const hasSidebar = (width: number): boolean => width >= SIDEBAR_FROM;
