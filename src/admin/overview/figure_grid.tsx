/*
 * A table describes the figures, and the grid is drawn from it: each row says which field of the
 * reply to read, how to turn it into text, and how the figure looks. The component keeps no state
 * and walks the table from top to bottom, so the order of the rows is the order on the screen. A
 * further figure needs only a further row.
 */
import {
  Award,
  Bot,
  BriefcaseBusiness,
  Bug,
  CalendarCheck,
  CircleHelp,
  ClipboardCheck,
  FileWarning,
  FolderSearch,
  Gauge,
  Headset,
  Hourglass,
  ListChecks,
  type LucideIcon,
  ReceiptText,
  ShoppingBag,
  TriangleAlert,
  UserPlus,
  UserRoundPlus,
  Users,
  Zap,
} from 'lucide-react';
import type { Color } from '../../kit/look/box';
import { Figure, Figures } from '../../kit/look/figure';
import { Column } from '../../kit/look/layout';
import { Text } from '../../kit/look/text';
import { asText, type JsonMap } from '../../util/parse';
import { asCount } from '../shared/figures';
import { SectionHead } from '../shared/section_head';

/** The figure as the backend has sent it. */
const told = (value: unknown) => asText(value) || '0';
/**
 * Goes through a number, whereas `told` passes on whatever text the field gives and puts 0 only
 * for an empty one.
 */
const counted = (value: unknown) => String(asCount(value));

/**
 * The grid takes a row apart by position, so the five entries must keep their order. The key has
 * two uses, as the field of the reply and as React's key, and must therefore not occur twice.
 * `told` and `counted` are stored here uncalled; the grid calls them with `reply[key]`.
 */
const FIGURES: readonly [
  label: string,
  key: string,
  read: (value: unknown) => string,
  icon: LucideIcon,
  color: Color,
][] = [
  ['মোট শিক্ষার্থী', 'users', told, Users, 'brand'],
  ['আজ নতুন', 'new_users_today', told, UserPlus, 'teal'],
  ['এ সপ্তাহে নতুন', 'new_users_week', told, UserRoundPlus, 'teal'],
  ['আজ সক্রিয়', 'active_today', told, CalendarCheck, 'blue'],
  ['এ সপ্তাহে সক্রিয়', 'active_week', told, Zap, 'blue'],
  ['আজকের খাতা', 'attempts_today', counted, ClipboardCheck, 'indigo'],
  ['মোট পরীক্ষা', 'attempts', told, ListChecks, 'indigo'],
  ['প্রশ্ন', 'questions', told, CircleHelp, 'purple'],
  ['প্রিমিয়াম', 'premium_users', told, Award, 'deep-gold'],
  ['মোট বিক্রি', 'subscriptions_total', counted, ShoppingBag, 'green'],
  ['এ মাসে অর্ডার', 'subscriptions_month', told, ReceiptText, 'green'],
  ['অপেক্ষমাণ পেমেন্ট', 'pending_requests', counted, Hourglass, 'orange'],
  ['খোলা টিকিট', 'open_tickets', counted, Headset, 'blue'],
  ['নতুন রিপোর্ট', 'new_reports', counted, FileWarning, 'red'],
  ['প্রশ্নের নালিশ', 'question_reports', counted, FolderSearch, 'script'],
  ['অমীমাংসিত ত্রুটি', 'unresolved_errors', counted, Bug, 'purple'],
  ['২৪ ঘণ্টায় ত্রুটি', 'errors_24h', counted, TriangleAlert, 'red'],
  ['প্ল্যান', 'plans', told, BriefcaseBusiness, 'deep-gold'],
  ['বটের খাতা', 'bot_attempts', told, Bot, 'grey'],
];

/** The service in figures. */
export const FigureGrid = ({ reply }: { reply: JsonMap }) => (
  <Column gap={8}>
    <SectionHead ruled icon={Gauge} title="পরিসংখ্যান">
      <Text mono size={11} spacing={1.4} color="muted">
        LIVE
      </Text>
    </SectionHead>
    <Figures>
      {FIGURES.map(([label, key, read, icon, color]) => (
        <Figure
          key={key}
          size="small"
          label={label}
          value={read(reply[key])}
          icon={icon}
          color={color}
        />
      ))}
    </Figures>
  </Column>
);
