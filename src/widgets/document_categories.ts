import { Award, FileText, type LucideIcon, Newspaper, ScrollText, SquarePen } from 'lucide-react';

interface DocumentCategory {
  key: string;
  label: string;
  icon: LucideIcon;
}

/** Into these the administrators sort the library's documents. */
export const DOCUMENT_CATEGORIES: readonly DocumentCategory[] = [
  { key: 'previous', label: 'বিগত প্রশ্ন', icon: ScrollText },
  { key: 'job_solution', label: 'জব সলিউশন', icon: Award },
  { key: 'recent', label: 'সাম্প্রতিক', icon: Newspaper },
  { key: 'correction', label: 'সংশোধনী কোর্স', icon: SquarePen },
  { key: 'misc', label: 'বিবিধ PDF', icon: FileText },
];

/** That of a PDF for a category that this version doesn't know. */
export const categoryIcon = (key: unknown): LucideIcon =>
  DOCUMENT_CATEGORIES.find((category) => category.key === key)?.icon ?? FileText;
