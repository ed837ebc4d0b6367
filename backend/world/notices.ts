export interface Notice {
  id: number;
  title: string;
  body: string;
  /** 'LIVE_QUIZ' for the automatic notice of a live exam, 'BROADCAST' for a written one. */
  type: string;
  createdAt: number;
  /** Whom it is for; nobody's own is everybody's. */
  personId: number | null;
  writtenExamId: number | null;
  readBy: number[];
}

export function welcomeNotices(now: number): Notice[] {
  return [
    {
      id: 1,
      title: 'Kelvano-তে স্বাগতম',
      body: 'পরীক্ষা, ফলাফল আর নতুন কোর্সের খবর এখানেই পাবেন।',
      type: 'BROADCAST',
      createdAt: now - 3600_000,
      personId: null,
      writtenExamId: null,
      readBy: [],
    },
  ];
}
