import { BookOpen, Gavel, Landmark, type LucideIcon, School } from 'lucide-react';
import type { Color } from '../kit/look/box';

/** A category's looks go by the words in its slug; the first that is found counts. */
const byWord = <T>(slug: string, looks: readonly [word: string, look: T][], otherwise: T): T =>
  looks.find(([word]) => slug.toLowerCase().includes(word))?.[1] ?? otherwise;

export const examIcon = (slug: string): LucideIcon =>
  byWord(
    slug,
    [
      ['bank', Landmark],
      ['ntrca', School],
      ['teacher', School],
      ['bcs', Gavel],
    ],
    BookOpen,
  );

export const examColor = (slug: string): Color =>
  byWord<Color>(
    slug,
    [
      ['bank', 'blue'],
      ['ntrca', 'badge'],
      ['bcs', 'leaf'],
    ],
    'indigo',
  );
