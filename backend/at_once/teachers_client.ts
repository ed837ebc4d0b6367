/** What a teacher's screens work with. */
export { Api } from '../../src/api/api';
export { CheckerApi } from '../../src/api/checker_calls';
export { Grading } from '../../src/checking/grading/grading';
export { areGiven, itemsToSend, marksSoFar } from '../../src/checking/marks/question_marks';
export { ScriptTotal } from '../../src/checking/totals/script_total';
export { Marker } from '../../src/ink/hand/marker';
export { sendWaitingInk } from '../../src/ink/saving/ink_outbox';
