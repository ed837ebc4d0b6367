/*
 * Defines a plan, the demo plans and the console's endpoints for them. The endpoints come from
 * recordEndpoints: read turns what was sent into a plan's fields or refuses a field, and reply
 * turns a plan into the names the client knows. Requests copy name, price and duration when they
 * are made, so changing or deleting a plan leaves earlier sales as they were.
 */
import { recordEndpoints } from '../record_endpoints';
import { refuseField } from '../refusal';
import { adminFamily, text } from '../request';

/** Premium for a number of days. */
export interface Plan {
  id: number;
  name: string;
  price: number;
  /** Shown struck through beside the price. */
  originalPrice: number | null;
  durationDays: number;
  description: string;
  /** One a line. */
  features: string;
  isOffer: boolean;
  /** Off: kept, but not sold. */
  isActive: boolean;
}

/**
 * A function, so that each world gets plans of its own to change.
 */
export const demoPlans = (): Plan[] => [
  {
    id: 1,
    name: 'মাসিক প্রিমিয়াম',
    price: 149,
    originalPrice: null,
    durationDays: 30,
    description: 'এক মাস সব প্রিমিয়াম পরীক্ষা',
    features: 'সব প্রিমিয়াম মডেল টেস্ট\nপ্রতিটি প্রশ্নের ব্যাখ্যা',
    isOffer: false,
    isActive: true,
  },
  {
    id: 2,
    name: 'ছয় মাসের প্রিমিয়াম',
    price: 699,
    originalPrice: 894,
    durationDays: 180,
    description: 'পুরো প্রস্তুতির জন্য',
    features: 'সব প্রিমিয়াম মডেল টেস্ট\nপ্রতিটি প্রশ্নের ব্যাখ্যা\nলিখিত পরীক্ষার খাতা দেখা',
    isOffer: true,
    isActive: true,
  },
  {
    id: 3,
    name: 'সাত দিনের পরীক্ষামূলক প্ল্যান',
    price: 49,
    originalPrice: null,
    durationDays: 7,
    description: '',
    features: '',
    isOffer: false,
    isActive: false,
  },
];

/** What premium costs, as the console sets it. */
export const planDesk = adminFamily();

recordEndpoints<Plan>(planDesk, '/plans', {
  list: (c) => c.var.world.plans,
  changedBy: 'PUT',
  missing: 'প্ল্যানটি আর নেই।',
  emptied: ['original_price'],
  // The name falls back with ||, so that blanks are refused, but the numbers with ??, so that a
  // price of 0 is kept. An unusable original price becomes null without a refusal. A plan is on
  // sale unless is_active is false, and an offer only when is_offer is true.
  read: (sent) => ({
    name: text(sent.name).trim() || refuseField('name', 'প্ল্যানের নাম লিখুন।'),
    price: wholeNumber(sent.price, 0) ?? refuseField('price', 'দাম পূর্ণসংখ্যায় লিখুন।'),
    originalPrice: wholeNumber(sent.original_price, 0),
    durationDays:
      wholeNumber(sent.duration_days, 1) ?? refuseField('duration_days', 'মেয়াদ অন্তত ১ দিন।'),
    description: text(sent.description),
    features: text(sent.features),
    isOffer: sent.is_offer === true,
    isActive: sent.is_active !== false,
  }),
  reply: (plan) => ({
    id: plan.id,
    name: plan.name,
    price: plan.price,
    original_price: plan.originalPrice,
    duration_days: plan.durationDays,
    description: plan.description,
    features: plan.features,
    is_offer: plan.isOffer,
    is_active: plan.isActive,
  }),
});

/**
 * Text is not converted: '10', 1.5 and NaN all give null, as does 0 when the least is 1.
 */
const wholeNumber = (value: unknown, least: number): number | null =>
  typeof value === 'number' && Number.isInteger(value) && value >= least ? value : null;
