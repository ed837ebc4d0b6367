import './help_button.css';
import { MessageCircleQuestionMark } from 'lucide-react';
import { useEffect, useLayoutEffect, useRef, useState } from 'react';
import { preferences } from '../../device/preferences';
import { footing } from '../../kit/layers/messenger';
import { CountBadge } from '../../kit/look/count_badge';
import { Text } from '../../kit/look/text';
import { useValue } from '../../kit/look/use_value';
import { rootNavigator } from '../../kit/page/navigator';
import { SupportScreen } from '../../pages';
import { bn } from '../../util/digits';
import { answeredTickets, readMyTickets } from './my_tickets';
import { isReadOn, markReading } from './reading_on';

const SEEN = 'support_coach_seen';

/** Leads to the support team, and tells how many questions have a new answer. */
export function HelpButton() {
  const answered = useValue(answeredTickets);
  useEffect(() => {
    // What is known may be of somebody else, who was signed in before.
    answeredTickets.now = [];
    void count();
  }, []);
  const box = useRef<HTMLDivElement>(null);
  const foot = useValue(footing);
  useEffect(() => markReading(pageOf(box.current!), () => stepAside(box.current!)), []);
  // biome-ignore lint/correctness/useExhaustiveDependencies: another page may be seen now
  useLayoutEffect(() => stepAside(box.current!), [foot]);
  return (
    <div ref={box} className="help">
      <Introduction />
      <CountBadge count={answered.length} digits={bn}>
        <button
          type="button"
          className="help-button"
          aria-label="সাপোর্ট"
          title="সাপোর্ট"
          onClick={() => void rootNavigator.push(<SupportScreen />).then(count)}
        >
          <MessageCircleQuestionMark size={26} />
        </button>
      </CountBadge>
    </div>
  );
}

const pageOf = (help: HTMLElement) => help.closest<HTMLElement>('.k-page')!;

/** Takes the button away while somebody reads on: it would cover what they read. */
const stepAside = (help: HTMLElement): void => {
  help.toggleAttribute('data-aside', isReadOn(pageOf(help)));
};

/** Counts the answered questions anew. Where that fails, the last known number stays. */
const count = () => readMyTickets().catch(() => {});

/** Says once what the button is for, until the next tap on the page. */
function Introduction() {
  const bubble = useRef<HTMLDivElement>(null);
  const [shown, setShown] = useState(() => preferences.text(SEEN) === null);
  useEffect(() => {
    if (!shown) return;
    preferences.setText(SEEN, 'true');
    const tapped = () => {
      // A tap on what stands above the page was not meant for it. Heard first, before it opens more.
      if (!bubble.current?.closest('[inert]')) setShown(false);
    };
    document.addEventListener('click', tapped, true);
    return () => document.removeEventListener('click', tapped, true);
  }, [shown]);
  if (!shown) return null;
  return (
    <div ref={bubble} className="help-bubble">
      <Text>সমস্যা হলে এখানে লিখুন, আমরা উত্তর দেব।</Text>
    </div>
  );
}
