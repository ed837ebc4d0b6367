/** What the pickers show; loaded with its calendar when one is first needed. */
export { DateDialog, DateRangeDialog } from './date_dialog';
export { TimeDialog } from './time_dialog';
