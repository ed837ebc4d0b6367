/** Where a page lies in the room that is there for it: pure geometry, in the room's own pixels. */

export interface Point {
  readonly x: number;
  readonly y: number;
}

export interface Size {
  readonly width: number;
  readonly height: number;
}

/** How the room's content is shown: scaled about the top left corner, then moved. */
export interface View {
  readonly scale: number;
  readonly x: number;
  readonly y: number;
}

/** The whole page. */
export const WHOLE: View = { scale: 1, x: 0, y: 0 };

export const CLOSEST = 8;

/** A page laid out whole in the middle of its room. */
export interface Sheet {
  readonly room: Size;
  /** The picture before it is turned. */
  readonly picture: Size;
  /** The picture's size once it is turned, as it stands in the room. */
  readonly shown: Size;
  /** Clockwise, in quarters: 0 to 3. */
  readonly turns: number;
}

export const clamp = (value: number, least: number, most: number): number =>
  Math.min(Math.max(value, least), most);

export const distance = (a: Point, b: Point): number => Math.hypot(a.x - b.x, a.y - b.y);

export const middle = (a: Point, b: Point): Point => ({ x: (a.x + b.x) / 2, y: (a.y + b.y) / 2 });

export function layOut(room: Size, aspect: number, turns: number): Sheet {
  const lying = turns % 2 === 1;
  const ratio = lying ? 1 / aspect : aspect;
  const width = Math.min(room.width, room.height * ratio);
  const shown = { width, height: width / ratio };
  const picture = lying ? { width: shown.height, height: shown.width } : shown;
  return { room, picture, shown, turns };
}

/** The edges of the page in the room. */
export function edgesOf({ room, shown }: Sheet, view: View) {
  const left = view.x + (view.scale * (room.width - shown.width)) / 2;
  const top = view.y + (view.scale * (room.height - shown.height)) / 2;
  return {
    left,
    top,
    right: left + view.scale * shown.width,
    bottom: top + view.scale * shown.height,
  };
}

/** Where the page's corner stands in the room, as parts of the page. */
export function cornerOf(sheet: Sheet, view: View): Point {
  const { left, top, right, bottom } = edgesOf(sheet, view);
  return { x: left / (right - left), y: top / (bottom - top) };
}

/** The page as wide as the room, with its top in view, or its bottom. */
export function homeView({ room, shown }: Sheet, bottom = false): View {
  const scale = homeScale({ room, shown });
  // Nearly as wide already: then rather all of it.
  if (scale < 1.02) return WHOLE;
  const above = (room.height - shown.height) / 2;
  const x = (-scale * (room.width - shown.width)) / 2;
  const y = bottom ? room.height - scale * (above + shown.height) : -scale * above;
  return { scale, x, y };
}

export const homeScale = ({ room, shown }: Pick<Sheet, 'room' | 'shown'>): number =>
  clamp(room.width / shown.width, 1, 3);

/** Closer by a factor, with the point staying where it is. */
export function zoomed(view: View, at: Point, factor: number): View {
  const scale = clamp(view.scale * factor, 1, CLOSEST);
  const by = scale / view.scale;
  return { scale, x: at.x + (view.x - at.x) * by, y: at.y + (view.y - at.y) * by };
}

export const moved = (view: View, by: Point): View => ({
  ...view,
  x: view.x + by.x,
  y: view.y + by.y,
});

/** How far the page can follow a scroll: what is hidden on that side, and no further. */
export function follow(sheet: Sheet, view: View, scroll: Point): Point {
  const { left, top, right, bottom } = edgesOf(sheet, view);
  const along = (by: number, before: number, after: number) =>
    by > 0 ? -Math.min(by, Math.max(0, after)) : Math.min(-by, Math.max(0, -before));
  return {
    x: along(scroll.x, left, right - sheet.room.width) + 0,
    y: along(scroll.y, top, bottom - sheet.room.height) + 0,
  };
}

/** The nearest view that leaves no gap beside a page larger than the room, and cuts no smaller one. */
export function held(sheet: Sheet, view: View): View {
  const { left, top, right, bottom } = edgesOf(sheet, view);
  const { width, height } = sheet.room;
  const inside = (from: number, to: number, room: number) => {
    const spare = room - (to - from);
    return clamp(from, Math.min(0, spare), Math.max(0, spare)) - from;
  };
  return moved(view, { x: inside(left, right, width), y: inside(top, bottom, height) });
}

/** What was in the middle of one room in that of another, so many times as large as the whole page there. */
export function sameMiddle(before: Sheet, view: View, now: Sheet, scale: number): View {
  const middleOf = ({ room }: Sheet) => ({ x: room.width / 2, y: room.height / 2 });
  const there = toRoom(now, { scale, x: 0, y: 0 }, toPicture(before, view, middleOf(before)));
  const { x, y } = middleOf(now);
  return { scale, x: x - there.x, y: y - there.y };
}

/** Part of the way from one view to another. */
export function between(from: View, to: View, part: number): View {
  if (part >= 1) return to;
  const mix = (a: number, b: number) => a + (b - a) * part;
  return { scale: mix(from.scale, to.scale), x: mix(from.x, to.x), y: mix(from.y, to.y) };
}

/** Where a point of the room lies on the picture, as fractions of its sides; also beside it. */
export function toPicture({ room, picture, turns }: Sheet, view: View, at: Point): Point {
  let x = (at.x - view.x) / view.scale - room.width / 2;
  let y = (at.y - view.y) / view.scale - room.height / 2;
  for (let turn = 0; turn < turns; turn++) [x, y] = [y, -x];
  return { x: x / picture.width + 0.5, y: y / picture.height + 0.5 };
}

/** The other way round: where a place of the picture lies in the room. */
export function toRoom({ room, picture, turns }: Sheet, view: View, place: Point): Point {
  let x = (place.x - 0.5) * picture.width;
  let y = (place.y - 0.5) * picture.height;
  for (let turn = 0; turn < turns; turn++) [x, y] = [-y, x];
  return {
    x: (x + room.width / 2) * view.scale + view.x,
    y: (y + room.height / 2) * view.scale + view.y,
  };
}
