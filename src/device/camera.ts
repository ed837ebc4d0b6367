import { smallPhoto } from './small_photo';

/** A photo of the camera or the gallery. */
export interface Photo {
  /** The photo, small enough for a thin line. */
  read(): Promise<File>;
  /** Nobody needs it any more. */
  drop(): void;
}

interface Pick {
  /** Whose photos these are: only the same owner gets them when they come late. */
  owner: string;
  several?: boolean;
}

function pick(change: (input: HTMLInputElement) => void): Promise<Photo[]> {
  const input = document.createElement('input');
  input.type = 'file';
  input.accept = 'image/*';
  change(input);
  return new Promise((resolve) => {
    const end = () => resolve(Array.from(input.files ?? [], photoOf));
    input.addEventListener('change', end);
    input.addEventListener('cancel', end);
    input.click();
  });
}

const photoOf = (file: File): Photo => ({
  read: () => smallPhoto(file, file.name),
  drop: () => {},
});

/**
 * Call `take` and `choose` within the tap. Who goes back has no photos; older browsers say nothing
 * then, so nothing on the screen may wait for an answer.
 */
export const camera = {
  /** One photo, with the camera at the back. */
  take: (_: Pick): Promise<Photo[]> =>
    pick((input) => {
      input.capture = 'environment';
    }),

  /** Photos of the gallery, in the order in which they were picked. */
  choose: ({ several = false }: Pick): Promise<Photo[]> =>
    pick((input) => {
      input.multiple = several;
    }),

  /** Photos that came, or were not done with, when the system ended the client. A browser keeps none. */
  lost: async (_: Pick): Promise<Photo[]> => [],
};
