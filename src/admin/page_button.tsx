import { useValue } from '../kit/look/use_value';
import { adminAlerts } from './alerts';
import { badgeOf } from './badges';
import type { ConsolePage } from './pages';
import { CountDot } from './shared/count_dot';

interface Props {
  page: ConsolePage;
  /** The page that is open. */
  at: number;
  onOpen: (page: number) => void;
  'data-key'?: string;
}

/** Leads to one page of the console, and tells how much waits there. */
export function PageButton({ page, at, onOpen, ...key }: Props) {
  const count = badgeOf(page, useValue(adminAlerts));
  return (
    <button
      type="button"
      {...key}
      aria-current={page.number === at ? 'page' : undefined}
      onClick={() => onOpen(page.number)}
    >
      <page.icon size={16} />
      <span>{page.label}</span>
      {count > 0 && <CountDot count={count} color="orange" />}
    </button>
  );
}
