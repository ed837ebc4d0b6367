/**
 * The exam whose page is open, also while the sign-in page stands over it. Whatever else wants the screen leaves a
 * running exam alone.
 */
export const openExam = { id: null as number | null };

export const isInExam = (): boolean => openExam.id !== null;
