import { lastingTexts } from '../../device/lasting_texts';
import { decodeJson, withLimit } from '../../util/failure';
import { asFlag, asId, asMap } from '../../util/parse';
import { changesFromJson, changesToJson, type InkChanges } from './ink_changes';
import { WAITING } from './ink_waits';

/** Where ink waits on the device: under the teacher who drew it, by script and page. */
interface Place {
  owner: number;
  scriptId: number;
  pageId: number;
}

export interface KeptInk {
  changes: InkChanges;
  /** The backend took none of it: it waits for its teacher to open the script again. */
  isRefused: boolean;
}

/** So long somebody waits to hear whether it is there. */
const PATIENCE = 2000;

const startOf = (owner: number) => `${WAITING}${owner} `;
const keyOf = ({ owner, scriptId, pageId }: Place) => `${startOf(owner)}${scriptId} ${pageId}`;

const textOf = ({ changes, isRefused }: KeptInk) =>
  JSON.stringify({ changes: changesToJson(changes), refused: isRefused });

export function keepInk(place: Place, ink: KeptInk): void {
  if (ink.changes.size === 0) lastingTexts.remove(keyOf(place));
  else lastingTexts.write(keyOf(place), textOf(ink));
}

/** Whether the device really has it: its store may be full, or closed to the client. */
export const isKept = (place: Place, ink: KeptInk): Promise<boolean> =>
  withLimit(lastingTexts.read(keyOf(place)), PATIENCE).then(
    (text) => text === textOf(ink),
    () => false,
  );

/** All that waits for this teacher. */
export async function readKeptInk(owner: number): Promise<(Place & KeptInk)[]> {
  const keys = await lastingTexts.keys(startOf(owner));
  const read = keys.map(async (key) => {
    const [scriptId, pageId] = key.slice(startOf(owner).length).split(' ').map(asId);
    const kept = asMap(decodeJson(await lastingTexts.read(key)));
    const changes = changesFromJson(kept.changes);
    return scriptId == null || pageId == null || changes.size === 0
      ? []
      : [{ owner, scriptId, pageId, changes, isRefused: asFlag(kept.refused) }];
  });
  return (await Promise.all(read)).flat();
}
