import { DOCUMENT_CATEGORIES } from '../../widgets/document_categories';

/** The categories that are divided into shelves: every folder in them belongs to a track of exams. */
const ON_SHELVES = ['previous', 'job_solution'];
const WITH_FOLDERS = [...ON_SHELVES, 'recent', 'misc'];

/** A category's name. One that this version doesn't know is shown by its key. */
export const docCategoryName = (key: string): string =>
  DOCUMENT_CATEGORIES.find((category) => category.key === key)?.label ?? key;

export const docHasFolders = (key: string | null): boolean => WITH_FOLDERS.includes(key ?? '');

export const isOnShelves = (key: string | null): boolean => ON_SHELVES.includes(key ?? '');
