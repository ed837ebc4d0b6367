import { pickFiles } from './file_picker';
import { smallPhoto } from './small_photo';

/** A photo of the camera or the gallery. */
export interface Photo {
  /** The photo, small enough for a thin line. */
  read(): Promise<File>;
  /** Nobody needs it any more. */
  drop(): void;
}

interface Asked {
  /** Whose photos these are: only the same owner gets them when they come late. */
  owner: string;
  several?: boolean;
}

const IMAGES = 'image/*';

const photosOf = (files: File[]): Photo[] =>
  files.map((file) => ({ read: () => smallPhoto(file, file.name), drop: () => {} }));

/**
 * Call `take` and `choose` within the tap. Who goes back has no photos; older browsers say nothing
 * then, so nothing on the screen may wait for an answer.
 */
export const camera = {
  /** Whether it also tells that somebody went back without a photo. */
  alwaysAnswers: false,

  /** One photo, with the camera at the back. */
  take: async (_: Asked): Promise<Photo[]> =>
    photosOf(await pickFiles({ accept: IMAGES, capture: 'environment' })),

  /** Photos of the gallery, in the order in which they were picked. */
  choose: async ({ several = false }: Asked): Promise<Photo[]> =>
    photosOf(await pickFiles({ accept: IMAGES, multiple: several })),

  /** Photos that came, or were not done with, when the system ended the client. A browser keeps none. */
  lost: async (_: Asked): Promise<Photo[]> => [],
};
