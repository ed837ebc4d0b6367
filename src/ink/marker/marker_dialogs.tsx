/*
 * Builds the questions that a marker asks, each as a dialog over the one page given.
 */
import { confirm } from '../../kit/layers/dialog';
import type { PageRoute } from '../../kit/page/navigator';
import type { MarkerDialogs } from '../hand/marker';
import { LabelDialog } from './label_dialog';

/** The marker's questions, as dialogs over the page that it stands on. */
export const dialogsOn = (page: PageRoute): MarkerDialogs => ({
  label: ({ onCover, ...about }) =>
    page.dialog<string>((close) => <LabelDialog {...about} onDone={close} onPlace={onCover} />),
  // With `othersStay` the text gets a second line; without it the spread adds nothing, so `join`
  // leaves no empty line at the end.
  clear: (othersStay) =>
    confirm(page, {
      title: 'এই পাতার সব দাগ মুছবেন?',
      text: [
        'ভুল হলে "আগের অবস্থা" (↶) চেপে ফেরানো যাবে।',
        ...(othersStay ? ['অন্য শিক্ষকের দাগ/লেখা থেকে যাবে।'] : []),
      ].join('\n'),
      yes: 'মুছুন',
      no: 'না',
      danger: true,
    }),
});
