/*
 * Holds the content of the road map page as plain data: the steps in the order they are to be
 * taken, and the mentors' quotes. GuideScreen draws both lists in array order. A step names its
 * goal by a Destination word instead of a page, so this data needs no import of any screen, and
 * GuideScreen matches the word to a page.
 */
import type { Color } from '../kit/look/box';

/** Where a step is done. */
export type Destination = 'courses' | 'progress' | 'subjects' | 'archive' | 'exams' | 'mistakes';

export interface Step {
  /**
   * A Bengali digit, shown as it stands and also used as the React key of the row, so no two steps
   * may share one. It isn't counted from the position: a step put in between means renumbering
   * those after it by hand.
   */
  number: string;
  tag: string;
  title: string;
  body: string;
  /** What its button says. */
  action: string;
  /**
   * Looked up in GuideScreen's table of pages when the button is pressed.
   */
  leadsTo: Destination;
}

export interface Mentor {
  quote: string;
  /**
   * Also the React key of the card, so it must differ from mentor to mentor.
   */
  role: string;
  batch: string;
  /**
   * Written by hand, not cut from the role: the first character alone would turn 'প্র' into 'প',
   * and would give the second and third mentor the same 'স'.
   */
  initials: string;
  /**
   * A colour name of the kit, not a CSS value: MentorCard converts it before it reaches the style.
   */
  color: Color;
}

/** The way to the job, for who asks where to begin. */
export const STEPS: readonly Step[] = [
  {
    number: '১',
    tag: 'লক্ষ্য',
    title: 'লক্ষ্য ও সময় ঠিক করুন',
    body: 'কোন পরীক্ষা — ব্যাংক, এনটিআরসিএ নাকি বিসিএস? হাতে কত মাস আছে? প্রথমেই একটা বাস্তব টার্গেট বেছে নিন।',
    action: 'কোর্স দেখুন',
    leadsTo: 'courses',
  },
  {
    number: '২',
    tag: 'মেপে নিন',
    title: 'দুর্বলতা মাপুন',
    body: 'সিলেবাস মাথায় রেখে দেখুন কোথায় দুর্বল, কোথায় শক্ত — অগ্রগতি পাতায় নিজের অবস্থা এক নজরে বুঝুন।',
    action: 'অগ্রগতি দেখুন',
    leadsTo: 'progress',
  },
  {
    number: '৩',
    tag: 'ভিত্তি',
    title: 'দুর্বল টপিক ধরে অনুশীলন',
    body: 'নতুন বই কেনার দরকার নেই — দুর্বল টপিকে রোজ অল্প করে অনুশীলন করুন। ধারাবাহিকতাই আসল।',
    action: 'বিষয়ভিত্তিক অনুশীলন',
    leadsTo: 'subjects',
  },
  {
    number: '৪',
    tag: 'প্যাটার্ন',
    title: 'বিগত প্রশ্ন ও ধরন চেনো',
    body: 'আর্কাইভ থেকে পুরনো পরীক্ষাগুলো অনুশীলন করুন — কোন ধরনের প্রশ্ন বারবার আসে, সেটা মাথায় গেঁথে নিন।',
    action: 'আর্কাইভে যান',
    leadsTo: 'archive',
  },
  {
    number: '৫',
    tag: 'যাচাই',
    title: 'মডেল টেস্ট ও মেরিট যাচাই',
    body: 'টাইমড মডেল টেস্ট দিন — চাপ সামলানো শিখুন, আর র‍্যাঙ্ক-পার্সেন্টাইলে নিজের অবস্থান দেখুন।',
    action: 'মডেল টেস্ট',
    leadsTo: 'exams',
  },
  {
    number: '৬',
    tag: 'রিভিশন',
    title: 'ভুল বিশ্লেষণ ও ফাইনাল রিভিশন',
    body: 'ভুল খাতা আর বুকমার্ক বারবার রিভিশন করুন — নতুন কিছু নয়, শেষ ধাপে পুরনোটাই পাকা করা।',
    action: 'ভুল খাতা',
    leadsTo: 'mistakes',
  },
];

/** What those say who have been that way. */
export const MENTORS: readonly Mentor[] = [
  {
    quote:
      'সিলেবাসটাই আসল রোডম্যাপ। নতুন বই না কিনে যা আছে তা বারবার রিভিশন করুন — রোজ ৩০টা MCQ, ভুলগুলো আলাদা করে রাখুন।',
    role: 'প্রশাসন ক্যাডার',
    batch: '৪১তম বিসিএস',
    initials: 'প্র',
    color: 'brand',
  },
  {
    quote:
      'ব্যাংকের জন্য গণিত আর ইংরেজিতে গতি বাড়াও। টাইমড মডেল টেস্ট ছাড়া প্রস্তুতি অসম্পূর্ণ — প্রতি টেস্টের পর দেখুন কোথায় সময় গেল।',
    role: 'সিনিয়র অফিসার',
    batch: 'রাষ্ট্রায়ত্ত ব্যাংক',
    initials: 'সি',
    color: 'teal',
  },
  {
    quote:
      'নিবন্ধনে বিষয়ভিত্তিক অংশেই নম্বর ওঠে। দুর্বল টপিক ফেলে রেখো না — ধরে ধরে শেষ করুন, শেষ মাসে শুধু রিভিশন আর মডেল টেস্ট।',
    role: 'সহকারী শিক্ষক',
    batch: '১৭তম নিবন্ধন',
    initials: 'স',
    color: 'gold',
  },
];
