import type { PageRoute } from '../../kit/page/navigator';
import type { WrittenExam } from '../written_exam';

/** What the page's buttons do with photos of the script. Each tells itself what went wrong. */
export interface AnswerPhotos {
  /** Several photos from the gallery, for the whole script. */
  pickMany(): Promise<void>;
  /** One photo with the camera, for the whole script. */
  shootGeneral(): Promise<void>;
  /** One photo for one question. */
  pick(questionId: number, source: 'camera' | 'gallery'): Promise<void>;
  /** Asks first. */
  removePage(pageId: number): Promise<void>;
  /** Photos that came back after the system had ended the client. */
  recoverLostPhotos(): Promise<void>;
}

/** Camera and upload come with `photos/`; until then nothing is taken. */
export const answerPhotos = (_exam: WrittenExam, _page: PageRoute): AnswerPhotos => ({
  pickMany: async () => {},
  shootGeneral: async () => {},
  pick: async () => {},
  removePage: async () => {},
  recoverLostPhotos: async () => {},
});
