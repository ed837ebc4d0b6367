/** What the administrator says of all questions together. */
export interface Destination {
  /** Null stands for a new subject, named below. */
  subjectId: number | null;
  topic: { id: number; name: string } | null;
  newSubject: string;
  newTopic: string;
  /** Null: only into the bank. */
  examId: number | null;
  source: string;
  year: string;
  difficulty: string;
}

export const noDestination = (examId: number | null): Destination => ({
  subjectId: null,
  topic: null,
  newSubject: '',
  newTopic: '',
  examId,
  source: '',
  year: '',
  difficulty: 'MEDIUM',
});

/** What is to be made for them. Names that a chosen subject hides are nobody's wish any more. */
export function newNames({ subjectId, newSubject, newTopic }: Destination) {
  const isNew = subjectId === null;
  return { subject: isNew ? newSubject.trim() : '', topic: isNew ? newTopic.trim() : '' };
}

/** The field where that topic is still missing, by its `data-key`. */
export function missingIn({ subjectId, newSubject, newTopic }: Destination): string {
  if (subjectId !== null) return 'topic';
  if (newSubject.trim()) return 'new-topic';
  return newTopic.trim() ? 'new-subject' : 'subject';
}

/** Whether it has a topic for questions without one of their own. */
export function hasTopic(where: Destination): boolean {
  const { subject, topic } = newNames(where);
  return where.topic !== null || (subject !== '' && topic !== '');
}
