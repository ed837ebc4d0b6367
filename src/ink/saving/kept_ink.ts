import { lastingTexts } from '../../device/lasting_texts';
import { decodeJson, withLimit } from '../../util/failure';
import { asId } from '../../util/parse';
import { changesFromJson, changesToJson, type InkChanges } from './ink_changes';
import { WAITING } from './ink_waits';

/** Where ink waits on the device: under the teacher who drew it, by script and page. */
interface Place {
  owner: number;
  scriptId: number;
  pageId: number;
}

/** A store that doesn't answer must keep nobody from marking. */
const PATIENCE = 2000;

const startOf = (owner: number) => `${WAITING}${owner} `;
const keyOf = ({ owner, scriptId, pageId }: Place) => `${startOf(owner)}${scriptId} ${pageId}`;

const textOf = (changes: InkChanges) => JSON.stringify(changesToJson(changes));

const readText = (key: string): Promise<string | null> =>
  withLimit(lastingTexts.read(key), PATIENCE).catch(() => null);

export function keepInk(place: Place, changes: InkChanges): void {
  if (changes.size === 0) lastingTexts.remove(keyOf(place));
  else lastingTexts.write(keyOf(place), textOf(changes));
}

/** Whether the device really has it: its store may be full, or closed to the client. */
export const isKept = async (place: Place, changes: InkChanges): Promise<boolean> =>
  (await readText(keyOf(place))) === textOf(changes);

/** All that waits for this teacher. */
export async function readKeptInk(owner: number): Promise<(Place & { changes: InkChanges })[]> {
  const keys = await withLimit(lastingTexts.keys(startOf(owner)), PATIENCE).catch(() => []);
  const read = keys.map(async (key) => {
    const [scriptId, pageId] = key.slice(startOf(owner).length).split(' ').map(asId);
    const changes = changesFromJson(decodeJson(await readText(key)));
    return scriptId == null || pageId == null || changes.size === 0
      ? []
      : [{ owner, scriptId, pageId, changes }];
  });
  return (await Promise.all(read)).flat();
}
