/** Where all questions of a file go, and what is said of all of them. */
export interface Destination {
  /** Null stands for a new subject, whose name is `newSubject`. */
  subjectId: number | null;
  topic: { id: number; name: string } | null;
  newSubject: string;
  newTopic: string;
  /** The exam that the questions are added to; null for only the bank. */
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

/**
 * The names of the subject and topic to be added. They are ignored while a subject is chosen, which hides
 * their fields.
 */
export function newNames({ subjectId, newSubject, newTopic }: Destination) {
  const isNew = subjectId === null;
  return { subject: isNew ? newSubject.trim() : '', topic: isNew ? newTopic.trim() : '' };
}

/** The `data-key` of the field where the common topic is still missing. */
export function missingIn({ subjectId, newSubject, newTopic }: Destination): string {
  if (subjectId !== null) return 'topic';
  if (newSubject.trim()) return 'new-topic';
  return newTopic.trim() ? 'new-subject' : 'subject';
}

/** Whether there is a topic for questions without one of their own. */
export function hasTopic(where: Destination): boolean {
  const { subject, topic } = newNames(where);
  return where.topic !== null || (subject !== '' && topic !== '');
}
