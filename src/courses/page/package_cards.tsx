/*
 * Builds the two cards that link courses and packages: one offers a package on the page of a
 * course, the other shows a member course on the page of a package. Both turn a backend record
 * into texts and colours for the shared link card and leave the press to the caller.
 */
import { FolderHeart, Layers, LockOpen } from 'lucide-react';
import { Icon } from '../../kit/look/icon';
import { IconSquare } from '../../kit/look/icon_square';
import { bnMoney } from '../../util/money';
import { asFlag, asInt, asList, asText, type RecordMap } from '../../util/parse';
import { planNames } from '../../widgets/plans/plan_titles';
import { savingLine } from './course_detail';
import { LinkCard } from './link_card';

/** A package that holds the course, for who may want the others too. */
export function PackageOfferCard({ offer, onTap }: { offer: RecordMap; onTap: () => unknown }) {
  const names = planNames(asList(offer.includes));
  // Without any names to list, the title falls back to a general wording.
  const what = names ? `${names} একসাথে` : 'কম্বাইন্ড প্যাকেজে নিন';
  return (
    <LinkCard
      data-key={`bundle-offer-${offer.id}`}
      icon={<Icon of={Layers} size={24} color="teal" />}
      title={`${what} — ${bnMoney(asInt(offer.price) ?? 0)}`}
      note={savingLine(offer)}
      noteColor="teal"
      background="teal-wash"
      border="teal"
      onPress={onTap}
    />
  );
}

interface MemberProps {
  course: RecordMap;
  /** Whether the person has the whole package. */
  packageUnlocked: boolean;
  onTap: () => unknown;
}

/** A course of a package. */
export function PackageMemberCard({ course, packageUnlocked, onTap }: MemberProps) {
  const owned = asFlag(course.unlocked);
  // The course's own flag is checked first, so one bought separately shows as open even in a
  // locked package. A member still locked inside an unlocked package is shown as opening, not with
  // a price, since it comes with the package.
  const state = owned
    ? 'খোলা — পরীক্ষা, সমাধান ও ম্যাটেরিয়াল দেখুন'
    : packageUnlocked
      ? 'খুলছে…'
      : `আলাদা কিনলে ${bnMoney(asInt(course.price) ?? 0)}`;
  return (
    <LinkCard
      data-key={`bundle-member-${course.id}`}
      icon={<IconSquare icon={owned ? LockOpen : FolderHeart} color={owned ? 'teal' : 'brand'} />}
      title={asText(course.title)}
      note={state}
      noteColor={owned ? 'teal' : undefined}
      border={owned ? 'teal' : undefined}
      onPress={onTap}
    />
  );
}
