/*
 * Builds the items the store starts with, covering cases its routes tell apart: free and paid
 * documents, e-books, and printed books. The ids are written out because linkedId refers to them:
 * e-book 3 and printed book 5 point at each other, while 4 and 6 have no other form. Printed books
 * carry no file and keep stock null, so their copies are not counted until an administrator sets a
 * number.
 */
import { randomBytes } from 'node:crypto';
import { storedPdf } from '../documents/pdf_file';
import type { StoreItem } from './items';

/**
 * own is spread last and so wins over the defaults; put first, its isFree, file and linkedId would
 * be reset. The key is drawn anew for each item: 9 random bytes make 12 base64url characters.
 */
const item = (
  own: Pick<StoreItem, 'id' | 'type' | 'title' | 'price'> & Partial<StoreItem>,
): StoreItem => ({
  author: '',
  description: '',
  isFree: false,
  stock: null,
  isActive: true,
  trackId: null,
  coverUrl: '',
  fileUrl: '',
  linkedId: null,
  file: null,
  key: randomBytes(9).toString('base64url'),
  ...own,
});

/** What a student can read at once, buy, unlock with points, and have sent home. */
export const demoItems = (): StoreItem[] => [
  item({
    id: 1,
    type: 'DOCUMENT',
    title: 'গণিতের সূত্র এক পাতায়',
    description: 'পরীক্ষার আগের রাতে একবার চোখ বুলিয়ে নিন।',
    price: 0,
    isFree: true,
    file: storedPdf(['গণিতের সূত্র', 'লাভের হার = লাভ ÷ ক্রয়মূল্য × ১০০', 'সরল সুদ = আসল × হার × সময় ÷ ১০০']),
  }),
  item({
    id: 2,
    type: 'DOCUMENT',
    title: 'বাংলাদেশ বিষয়াবলি: শেষ মুহূর্তের নোট',
    author: 'Kelvano সম্পাদনা পরিষদ',
    description: 'সংবিধান, মুক্তিযুদ্ধ আর অর্থনীতির যে তথ্যগুলো ব্যাংক ও বিসিএস পরীক্ষায় বারবার আসে।',
    price: 60,
    file: storedPdf(['বাংলাদেশ বিষয়াবলি', 'সংবিধান কার্যকর হয় ১৬ ডিসেম্বর ১৯৭২']),
  }),
  item({
    id: 3,
    type: 'EBOOK',
    title: 'ব্যাংক গণিত: শূন্য থেকে শেষ পর্যন্ত',
    author: 'মাহমুদুল হাসান',
    description: '৪২টি অধ্যায়, প্রতিটির শেষে আগের বছরের প্রশ্ন ও ধাপে ধাপে সমাধান।',
    price: 150,
    linkedId: 5,
    file: storedPdf(['ব্যাংক গণিত', 'অধ্যায় ১: সংখ্যা ও ভগ্নাংশ'], ['অধ্যায় ২: শতকরা']),
  }),
  item({
    id: 4,
    type: 'EBOOK',
    title: 'English Grammar for Job Exams',
    author: 'Nusrat Jahan',
    price: 120,
    file: storedPdf(['English Grammar', 'Subject and verb agree in number.']),
  }),
  item({
    id: 5,
    type: 'BOOK',
    title: 'ব্যাংক গণিত (ছাপা বই)',
    author: 'মাহমুদুল হাসান',
    description: '৫২০ পৃষ্ঠা, সারা দেশে কুরিয়ারে পাঠানো হয়।',
    price: 420,
    linkedId: 3,
  }),
  item({
    id: 6,
    type: 'BOOK',
    title: 'বিসিএস প্রিলিমিনারি প্রশ্নব্যাংক',
    description: '১০ম থেকে ৪৬তম বিসিএসের সব প্রশ্ন, ব্যাখ্যাসহ।',
    price: 550,
  }),
];
