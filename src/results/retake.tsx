import { type PageRoute, rootNavigator } from '../kit/page/navigator';
import { ExamScreen } from '../pages';

/** The exam covers the whole window and takes the place of its result, also where that is inside another page. */
export function retake(result: PageRoute, examEventId: number): void {
  const exam = <ExamScreen examEventId={examEventId} />;
  if (result.navigator === rootNavigator) {
    void result.replace(exam);
  } else {
    void rootNavigator.push(exam);
    result.close();
  }
}
