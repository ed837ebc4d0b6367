/*
 * One person's sign-up becomes a card with a line of details and two marks, one for each reminder;
 * a legend explains the marks. Row and legend take their icons and colours from the same MARKS,
 * with NOT_YET for whatever is not in it, so they cannot drift apart. As an icon alone says
 * little, a mark's words also go into its label and its tip.
 */
import './signup_row.css';
import { Circle, CircleAlert, CircleCheck, Hourglass, type LucideIcon } from 'lucide-react';
import type { Color } from '../../../kit/look/box';
import { Icon } from '../../../kit/look/icon';
import { Card, Column, Row } from '../../../kit/look/layout';
import { Text } from '../../../kit/look/text';
import { Tip } from '../../../kit/look/tip';
import { useTip } from '../../../kit/look/use_tip';
import { asFlag, asText, type RecordMap } from '../../../util/parse';

/** Somebody who signed up, and which reminders have reached them. */
export function SignupRow({ signup }: { signup: RecordMap }) {
  // One tip serves both marks: `tipHandlers(words)` gives each mark its own words, and `tip` is
  // drawn once beside them.
  const [tip, tipHandlers] = useTip();
  // Empty details are dropped before joining, so no separator is left over: a number, no time and
  // a source give two parts with one dot between them.
  const about = [signup.mobile, signup.at, signup.source].map(asText).filter(Boolean);
  if (asFlag(signup.clicked)) about.push('লিংকে ঢুকেছেন');
  const marks = [markOf(signup.r1, 'আগের দিনের'), markOf(signup.r2, 'পরীক্ষার দিনের')];
  return (
    <Card padding={[10, 14]} data-key={`signup-${signup.id}`}>
      <Row gap={12}>
        <Column grow>
          <Text weight={600}>{asText(signup.name)}</Text>
          <Text note selectable>
            {about.join(' · ')}
          </Text>
        </Column>
        <div className="signup-marks">
          {marks.map(({ icon, color, words }) => (
            <span
              key={words}
              className="signup-mark"
              role="img"
              aria-label={words}
              {...tipHandlers(words)}
            >
              <Icon of={icon} size={18} color={color} />
            </span>
          ))}
          {tip && <Tip of={tip} />}
        </div>
      </Row>
    </Card>
  );
}

interface Mark {
  icon: LucideIcon;
  color: Color;
  /**
   * Only the state. `markOf` puts the reminder's name in front, while the legend shows it bare.
   */
  word: string;
}

/**
 * Also stands for a state that MARKS does not know.
 */
const NOT_YET: Mark = { icon: Circle, color: 'muted', word: 'এখনো নয়' };

/**
 * The keys are `unknown` so that a raw value of the reply can be looked up as it is. The match is
 * exact: "sent" in small letters would get NOT_YET.
 */
const MARKS = new Map<unknown, Mark>([
  ['SENT', { icon: CircleCheck, color: 'teal', word: 'গেছে' }],
  ['FAILED', { icon: CircleAlert, color: 'error', word: 'যায়নি' }],
  ['SENDING', { icon: Hourglass, color: 'muted', word: 'পাঠানো হচ্ছিল' }],
]);

/**
 * FAILED for the day before becomes "আগের দিনের: যায়নি". With the reminder's name in them the
 * words differ even when both states are equal, which the row needs, as it uses them as keys.
 */
function markOf(state: unknown, reminder: string) {
  const { icon, color, word } = MARKS.get(state) ?? NOT_YET;
  return { icon, color, words: `${reminder}: ${word}` };
}

/** What the marks at a row's end stand for. */
export const MarkLegend = () => (
  <Row gap={[4, 12]} wrap>
    <Text note>রিমাইন্ডার:</Text>
    {['SENT', 'FAILED', null].map((state) => {
      // null is not in MARKS and so brings NOT_YET into the legend. SENDING is not listed here;
      // its hourglass is explained by the mark's own words.
      const { icon, color, word } = MARKS.get(state) ?? NOT_YET;
      return (
        <Row key={word} gap={4}>
          <Icon of={icon} size={18} color={color} />
          <Text note>{word}</Text>
        </Row>
      );
    })}
  </Row>
);
