/*
 * Shows a guest's result from a reply that is already loaded: the score, three figures, and then
 * either a notice that the answer sheet is locked or the sheet itself. It makes no request and
 * keeps no state. The `pending` flag alone chooses between notice and sheet, so questions that are
 * passed along with it are not drawn.
 */
import './guest_result.css';
import { Lock } from 'lucide-react';
import { Figure, Figures } from '../kit/look/figure';
import { Box, Column, Divider, Row } from '../kit/look/layout';
import { Text } from '../kit/look/text';
import { Tinted } from '../kit/look/tinted';
import { bn } from '../util/digits';
import { asFlag, asText, type JsonMap } from '../util/parse';
import { CardList } from '../widgets/questions/card_list';
import { AnsweredQuestion } from './questions/answered_question';
import { ExplanationButton, hasExplanation } from './questions/explanation_sheet';

/** How a guest did, and the answer sheet once it is released. */
export function GuestResult({ result, questions }: { result: JsonMap; questions: JsonMap[] }) {
  // An empty name leaves out its line. Below it a missing score or total shows as a dash, while
  // missing counts of right and wrong answers show as 0.
  const name = asText(result.name);
  // Used twice: its presence turns the third figure from a dash into a tick, and its text makes
  // the line under the figures.
  const submitted = asText(result.submitted_label);
  // Shown only inside the locked notice, and only when the backend gives a time; without it the
  // notice keeps just its headline.
  const releasedAt = asText(result.result_label);
  return (
    <Column gap={14}>
      <section className="guest-score">
        {name && <Text weight={600}>{name}</Text>}
        <Text size={34} mono height={1.3}>
          {`${bn(result.score ?? '—')} / ${bn(result.total_marks ?? '—')}`}
        </Text>
        <Text align="center" heading={2}>
          {asText(result.title)}
        </Text>
      </section>
      <Figures>
        <Figure label="সঠিক" value={bn(result.correct_count ?? 0)} color="teal" />
        <Figure label="ভুল" value={bn(result.wrong_count ?? 0)} color="error" />
        <Figure label="জমা" value={submitted ? '✓' : '—'} color="deep-gold" />
      </Figures>
      {submitted && <Text note align="center">{`জমা: ${submitted}`}</Text>}
      {asFlag(result.pending) ? (
        <Tinted tone="deep-gold" icon={<Lock size={18} />} headline="উত্তরপত্র এখনো প্রকাশিত হয়নি।">
          {releasedAt && <Box margin={[4, 0, 0, 28]}>{`প্রকাশ হবে: ${releasedAt}`}</Box>}
        </Tinted>
      ) : (
        <Column gap={10}>
          <Text heading={2}>উত্তরপত্র</Text>
          <CardList questions={questions}>{(item) => <Answer item={item} />}</CardList>
        </Column>
      )}
    </Column>
  );
}

/**
 * One card of the sheet. The topic shares a row with the explanation button, so a question without
 * an explanation shows neither the row nor its topic.
 */
const Answer = ({ item }: { item: JsonMap }) => (
  <>
    <AnsweredQuestion item={item} />
    {hasExplanation(item) && (
      <>
        <Divider />
        <Row gap={10}>
          <ExplanationButton item={item} />
          {asText(item.topic) && (
            <Text note lines={1} grow>
              {`• ${asText(item.topic)}`}
            </Text>
          )}
        </Row>
      </>
    )}
  </>
);
