import type { ExamScope as AskedScope } from '../../api/exam_calls';
import { asInt, asMap, type JsonMap } from '../../util/parse';

/** What a catalogue page is about, with its name for people. An empty one means all exams. */
export interface ExamScope extends AskedScope {
  label?: string | null;
}

const textOrNull = (value: unknown) => (typeof value === 'string' ? value : null);

/** Writes and reads a scope as the device keeps it. */
export const ExamScope = {
  toJson: ({ trackId = null, courseId = null, type = null, label = null }: ExamScope): JsonMap => ({
    t: trackId,
    c: courseId,
    y: type,
    l: label,
  }),

  /** Never fails: what can't be read is left open. */
  fromJson(value: unknown): ExamScope {
    const { t, c, y, l } = asMap(value);
    return { trackId: asInt(t), courseId: asInt(c), type: textOrNull(y), label: textOrNull(l) };
  },
};
