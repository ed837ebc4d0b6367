import { isSameMobile } from '../../src/util/digits';
import type { Exam } from './exams';

/** Why somebody with this number may not sit an exam that is for a list of numbers. */
export function noPlaceReason(
  { accessMode, presetMobiles }: Exam,
  { mobile, isAdmin }: { mobile: string; isAdmin?: boolean },
): string | null {
  if (accessMode !== 'PRESET' || isAdmin) return null;
  const isListed = presetMobiles.some((listed) => isSameMobile(listed, mobile));
  return isListed ? null : 'এই পরীক্ষা শুধু নির্ধারিত মোবাইল নম্বরের জন্য।';
}
