/*
 * Draws a section's name, its question count and minutes as they were sent, and where it stands;
 * the caller's state picks both icon and word from one table and is also put on the heading.
 */
import './section_heading.css';
import { Clock, Lock, Play } from 'lucide-react';
import type { Section } from './sections';

const STATES = {
  now: { icon: Play, word: 'চলছে' },
  over: { icon: Lock, word: 'শেষ' },
  later: { icon: Clock, word: 'পরে' },
};

/** Stands above a section's first question. */
export function SectionHeading({
  section,
  state,
}: {
  section: Section;
  state: keyof typeof STATES;
}) {
  const { icon: Icon, word } = STATES[state];
  return (
    <h2 className="exam-section" data-state={state}>
      <Icon size={18} />
      <span>
        {section.name} — {section.countLabel} প্রশ্ন • {section.minutesLabel} মিন
      </span>
      <b>{word}</b>
    </h2>
  );
}
