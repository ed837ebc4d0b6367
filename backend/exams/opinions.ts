/** What students say about exams. */

export interface ExamRating {
  id: number;
  examId: number;
  personId: number;
  stars: number;
  note: string;
}

export interface ExamComment {
  id: number;
  examId: number;
  personId: number;
  /** The comment that this one answers. */
  parentId: number | null;
  body: string;
  at: number;
  /** Everybody reads it once an administrator has approved it. */
  status: 'PENDING' | 'APPROVED' | 'REJECTED';
  rejectReason: string;
}
