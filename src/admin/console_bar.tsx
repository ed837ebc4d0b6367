import './console_bar.css';
import { ArrowLeft, Search, ShieldUser } from 'lucide-react';
import { IconButton } from '../kit/look/button';
import { useHasArrow } from '../kit/page/bar';
import { goBack } from '../kit/page/navigator';
import { useBackGuard, usePage } from '../kit/page/page_context';
import { ReloadButton } from '../kit/page/reload_button';
import { groupOf } from './console_way';
import { PageFinder } from './page_finder';
import type { ConsoleGroup } from './pages';

/** The page of the administrators themselves. */
const ADMINS = 23;

interface ConsoleBarProps {
  embedded: boolean;
  groups: readonly ConsoleGroup[];
  at: number;
  /** One step back inside the console; none at its first page. */
  onBack: (() => void) | null;
  onOpen: (page: number) => void;
}

/** The console's head: the way back, the search over all pages, and the administrators' door. */
export function ConsoleBar({ embedded, groups, at, onBack, onOpen }: ConsoleBarProps) {
  const page = usePage();
  const hasArrow = useHasArrow();
  // Guards are asked from the bottom up: the open page's own, which stands below this bar, comes first.
  useBackGuard(() => {
    onBack?.();
    return onBack !== null;
  });
  const find = () =>
    void page.sheet<void>(
      (close) => (
        <PageFinder
          groups={groups}
          at={at}
          onOpen={(found) => {
            close();
            onOpen(found);
          }}
        />
      ),
      { label: 'সব পাতা', maxHeight: 0.86 },
    );
  return (
    <header className="console-bar">
      {!embedded && hasArrow && (
        <IconButton
          icon={<ArrowLeft size={24} />}
          label={onBack ? 'আগের পাতা' : 'প্যানেল বন্ধ করুন'}
          onPress={goBack}
        />
      )}
      <h1>
        <span>ADMIN</span>
        <span>কন্ট্রোল রুম</span>
      </h1>
      <ReloadButton />
      <IconButton icon={<Search size={22} />} label="খুঁজুন · সব পাতা" onPress={find} />
      {groupOf(groups, ADMINS) && (
        <button
          type="button"
          className="console-admins"
          data-key="admins-door"
          aria-current={at === ADMINS ? 'page' : undefined}
          onClick={() => onOpen(ADMINS)}
        >
          <ShieldUser size={16} />
          অ্যাডমিন
        </button>
      )}
    </header>
  );
}
