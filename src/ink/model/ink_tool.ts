/** What a teacher holds. Preferences store a tool as its place in this list. */
export const INK_TOOLS = [
  'hand',
  'pen',
  'marker',
  'eraser',
  'tick',
  'cross',
  'mark',
  'note',
] as const;

export type InkTool = (typeof INK_TOOLS)[number];
