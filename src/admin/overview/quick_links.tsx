/*
 * Shows a row of buttons that lead straight to chosen pages of the console. The console's context
 * decides both ends of it: has leaves out the pages this administrator doesn't get, and go opens
 * the one that is pressed.
 */
import './quick_links.css';
import {
  CalendarPlus,
  ListPlus,
  type LucideIcon,
  Megaphone,
  MessageSquareText,
  UserSearch,
  Users,
  Zap,
} from 'lucide-react';
import { type Color, tone } from '../../kit/look/box';
import { Column } from '../../kit/look/layout';
import { useConsole } from '../console_context';
import { SectionHead } from '../shared/section_head';

/**
 * The numbers are those of the pages in pages.ts and must match them; labels, icons and colours
 * are set here on their own. Page 21, for one, has another label in the menu. The order here is
 * the order of the buttons.
 */
const LINKS: readonly [page: number, label: string, icon: LucideIcon, color: Color][] = [
  [11, 'নতুন পরীক্ষা', CalendarPlus, 'brand'],
  [9, 'প্রশ্ন যোগ', ListPlus, 'teal'],
  [21, 'লিখিত খাতা', MessageSquareText, 'script'],
  [24, 'শিক্ষক', UserSearch, 'indigo'],
  [1, 'শিক্ষার্থী খুঁজুন', Users, 'blue'],
  [12, 'নোটিশ পাঠান', Megaphone, 'orange'],
];

/** The pages that an administrator needs most often. */
export function QuickLinks() {
  const { has, go } = useConsole();
  const links = LINKS.filter(([page]) => has(page));
  // Without this the heading would stand above an empty row.
  if (links.length === 0) return null;
  return (
    <Column gap={8}>
      <SectionHead ruled icon={Zap} title="দ্রুত কাজ" />
      <div className="quick-links">
        <div>
          {links.map(([page, label, Icon, color]) => (
            <button
              key={page}
              type="button"
              className="quick-link"
              data-key={`quick-${page}`}
              style={tone(color)}
              onClick={() => go(page)}
            >
              <Icon size={22} />
              <span>{label}</span>
            </button>
          ))}
        </div>
      </div>
    </Column>
  );
}
