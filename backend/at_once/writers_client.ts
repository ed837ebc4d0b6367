/** What the page of a written exam works with, but for its photos. */
export { Api } from '../../src/api/api';
export { steadyNow } from '../../src/device/steady_clock';
export { WritingEnd } from '../../src/written/clock/writing_end';
export { ClockWatch } from '../../src/written/clock/written_clock';
export { WrittenExam } from '../../src/written/written_exam';
