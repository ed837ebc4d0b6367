import { asId, asMap, asRows, asText, type JsonMap } from '../util/parse';

/** An exam category with the tracks that one can prepare for. */
export interface Category {
  name: string;
  tracks: { id: number; name: string }[];
}

export const readCategories = (reply: readonly unknown[]): Category[] =>
  reply.map(asMap).map((category) => ({
    name: asText(category.name),
    tracks: asRows(category.tracks).map(({ id, name }) => ({ id, name: asText(name) })),
  }));

/**
 * The track that a person has chosen, or null for none. Undefined where only its name is told and no
 * category knows it: what is saved then would wipe it, so the person has to choose anew.
 */
export function storedTrack(me: JsonMap, categories: Category[]): number | null | undefined {
  const id = asId(me.target_track_id);
  const name = asText(me.target_track);
  if (id !== null || !name) return id;
  return categories.flatMap(({ tracks }) => tracks).find((track) => track.name === name)?.id;
}
