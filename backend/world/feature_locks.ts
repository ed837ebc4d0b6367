/** The parts of the client that can be closed to students, and whether they are. */
export type FeatureLocks = Record<'subjects' | 'store' | 'exam_types' | 'ai_tutor', boolean>;

export const openFeatures = (): FeatureLocks => ({
  subjects: false,
  store: false,
  exam_types: false,
  ai_tutor: false,
});
