import type { ReactNode } from 'react';

/** Marks and marked pages come with `result/`. */
export const ResultCard = (_props: { id: number; title: string }): ReactNode => null;
