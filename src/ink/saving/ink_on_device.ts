import { lastingTexts } from '../../device/lasting_texts';
import { decodeJson, withLimit } from '../../util/failure';
import { asFlag, asId, asList, asMap } from '../../util/parse';

/** The keys of all ink that waits on the device begin so, whoever drew it. */
const WAITING = 'ink ';

/** Where a page's ink waits: under the teacher who drew it, by script and page. */
interface Place {
  owner: number;
  scriptId: number;
  pageId: number;
}

/** As JSON: whoever starts the client asks whether there is any, and loads no pen for that. */
export interface KeptInk {
  changes: readonly unknown[];
  /** The backend took none of it: it waits for its teacher to open the script again. */
  isRefused: boolean;
}

/** How long to wait for the device to say whether it has the ink, in milliseconds. */
const PATIENCE = 2000;

const startOf = (owner: number) => `${WAITING}${owner} `;
const keyOf = ({ owner, scriptId, pageId }: Place) => `${startOf(owner)}${scriptId} ${pageId}`;

const textOf = ({ changes, isRefused }: KeptInk) => JSON.stringify({ changes, refused: isRefused });

/** Whether any ink waits on the device, whoever drew it. */
export const hasKeptInk = async (): Promise<boolean> =>
  (await lastingTexts.keys(WAITING)).length > 0;

export function keepInk(place: Place, ink: KeptInk): void {
  if (ink.changes.length === 0) lastingTexts.remove(keyOf(place));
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
    const changes = asList(kept.changes);
    return scriptId == null || pageId == null || changes.length === 0
      ? []
      : [{ owner, scriptId, pageId, changes, isRefused: asFlag(kept.refused) }];
  });
  return (await Promise.all(read)).flat();
}
