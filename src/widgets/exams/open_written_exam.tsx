import { type PageRoute, rootNavigator } from '../../kit/page/navigator';
import { WrittenExamScreen } from '../../pages';

/**
 * Opens a written exam over the whole window. Beside the sidebar a tap on another place would close it
 * with photos on their way, and nothing would open it again after a restart.
 */
export function openWrittenExam(id: number, title?: string | null): void {
  void rootNavigator.push(<WrittenExamScreen id={id} title={title} />);
}

/**
 * Opens a written exam from the page of an exam that turns out to be only written: it takes that page's
 * place.
 */
export function becomeWrittenExam(page: PageRoute, id: number, title?: string | null): void {
  if (page.navigator === rootNavigator) {
    void page.replace(<WrittenExamScreen id={id} title={title} />);
  } else {
    // Whoever opened that page hears of its end when the exam is closed.
    const exam = rootNavigator.push(<WrittenExamScreen id={id} title={title} />);
    void exam.then(() => page.close());
  }
}
