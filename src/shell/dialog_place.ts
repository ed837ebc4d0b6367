import { AppTrace } from '../api/app_trace';
import { type PageRoute, rootNavigator } from '../kit/page/navigator';

/** What is told unasked stands over the page on top; during an exam it waits on the home. */
export const dialogPlace = (home: PageRoute): PageRoute =>
  (AppTrace.inExam ? null : rootNavigator.top) ?? home;
