import { useValue } from '../../kit/look/use_value';
import type { AnswerPhotos } from './answer_photos';

/** Whether photos are on their way, or about to come: the script can't be handed in meanwhile. */
export function useUploading(photos: AnswerPhotos): boolean {
  const general = useValue(photos.general);
  const questions = useValue(photos.questions);
  const picking = useValue(photos.picking);
  return picking || general !== null || questions.size > 0;
}
