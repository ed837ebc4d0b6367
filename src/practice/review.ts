import { asId, asList, asMap, type JsonMap } from '../util/parse';

/** What the backend says of a practice that was handed in. */
export interface Review {
  /** The whole reply, for its figures. */
  result: JsonMap;
  /** The right answer and the reason, by question id. */
  entries: ReadonlyMap<number, JsonMap>;
}

export const readReview = (result: JsonMap): Review => ({
  result,
  entries: new Map(
    asList(result.review)
      .map(asMap)
      .flatMap((entry) => {
        const id = asId(entry.question_id);
        return id === null ? [] : [[id, entry]];
      }),
  ),
});
