import { useValue } from '../../kit/look/use_value';
import type { WrittenExam } from '../written_exam';
import type { AnswerPhotos } from './answer_photos';

/** Whether photos are on their way, or about to come: the script can't be handed in meanwhile. */
export function useUploading(exam: WrittenExam, photos: AnswerPhotos): boolean {
  const general = useValue(exam.generalProgress);
  const questions = useValue(exam.questionProgress);
  const picking = useValue(photos.picking);
  return picking || general !== null || questions.size > 0;
}
