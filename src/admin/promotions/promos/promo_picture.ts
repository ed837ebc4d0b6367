import { fileType } from '../../../util/file_type';

export const ENDINGS = ['png', 'jpg', 'jpeg', 'webp'];

const MOST = 6 * 1024 * 1024;
/** Above this a thin line takes its time. */
const LIGHT = 400 * 1024;

type Picked = Pick<File, 'name' | 'size'>;

/** Why a picture can't be taken, or nothing. A phone's picker may offer any file. */
export function faultOf({ name, size }: Picked): string | null {
  if (!fileType(name)?.startsWith('image/')) return 'PNG, JPG বা WEBP ছবি বেছে নিন';
  if (size === 0) return 'ফাইলটি খালি — অন্য ফাইল বেছে নিন';
  return size > MOST ? 'ছবি বড় — সর্বোচ্চ ৬MB' : null;
}

/** What to know of a picture that is taken all the same, or nothing. */
export const warningOf = ({ size }: Picked): string | null =>
  size > LIGHT
    ? `ছবিটা ${Math.round(size / 1024)} KB — ব্যবহারকারীর কাছে দেরিতে বসবে। ২০০ KB-র নিচে হলে সবচেয়ে ভালো।`
    : null;
