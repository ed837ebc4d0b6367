/*
 * Shows how a student is doing: a few figures, the first three attempts, and the way to the whole
 * history. The state of `attempts` decides what is drawn: undefined keeps the room, null removes
 * the section, an empty list invites to the guide, and anything else brings figures and cards.
 * `streak` is loaded apart from it, and its figure is left out as long as there is none. The first
 * attempts are drawn as cards, while the average runs over the whole list.
 */
import { ChevronRight, List, Sprout } from 'lucide-react';
import { Button, Pressable } from '../../kit/look/button';
import { Figure, Figures } from '../../kit/look/figure';
import { Icon } from '../../kit/look/icon';
import { Column, Row } from '../../kit/look/layout';
import { Text } from '../../kit/look/text';
import { usePage } from '../../kit/page/page_context';
import { GuideScreen, HistoryScreen, ProgressScreen } from '../../pages';
import { bn } from '../../util/digits';
import { asId, asInt, asMap, type JsonMap } from '../../util/parse';
import { AttemptCard } from '../../widgets/exams/attempt_card';
import { openResult } from '../../widgets/exams/open_exam';
import { KeptRoom } from './kept_room';
import type { Parts } from './parts';
import { Section } from './section';

/** How the student is doing; who has done nothing yet is invited. */
export function Progress({ attempts, streak }: Pick<Parts, 'attempts' | 'streak'>) {
  // Must stay above the early return: `attempts` can turn from undefined to null between two
  // renders, and React needs the same hooks in each.
  const page = usePage();
  // Null means that the request failed and no older attempts were known. Drawing nothing keeps
  // that apart from an empty list, which would invite the student to begin.
  if (attempts === null) return null;
  return (
    <Section title="আপনার অগ্রগতি">
      {attempts === undefined ? (
        <KeptRoom height={440} />
      ) : attempts.length === 0 ? (
        <FirstSteps />
      ) : (
        <>
          <Pressable
            onPress={() => void page.push(<ProgressScreen />)}
            background="surface"
            border="hairline"
            radius={14}
            padding={[12, 10, 12, 16]}
          >
            <Row gap={8}>
              <Figures plain>
                <Figure size="small" label="মোট পরীক্ষা" value={bn(attempts.length)} />
                <Figure size="small" label="গড় সঠিকতা" value={averageAccuracy(attempts)} />
                {streak && (
                  <Figure size="small" label="টানা দিন" value={bn(asInt(streak.days) ?? 0)} />
                )}
              </Figures>
              <Icon of={ChevronRight} size={20} color="muted" />
            </Row>
          </Pressable>
          {attempts.slice(0, 3).map((attempt, at) => (
            // biome-ignore lint/suspicious/noArrayIndexKey: an attempt is known by its place
            <Attempt key={at} attempt={asMap(attempt)} />
          ))}
          <Column align="center">
            <Button
              kind="text"
              fit
              icon={<List size={18} />}
              onPress={() => void page.push(<HistoryScreen />)}
            >
              সব ফলাফল ও খাতা
            </Button>
          </Column>
        </>
      )}
    </Section>
  );
}

/** One of the latest papers. A tap opens its result, where it was an exam. */
function Attempt({ attempt }: { attempt: JsonMap }) {
  const page = usePage();
  const id = asId(attempt.exam_event_id);
  const card = <AttemptCard attempt={attempt} digits={bn} />;
  // Without an exam id there is no result to open, so the card is not pressable.
  if (id === null) return card;
  // Built from the attempt alone, so the exam need not be loaded before the tap. `written_only` is
  // true just for the kind 'WRITTEN'.
  const exam = { id, written_only: attempt.kind === 'WRITTEN' };
  return <Pressable onPress={() => openResult(page, exam)}>{card}</Pressable>;
}

/**
 * Averages the attempts whose accuracy is known. Accuracies of 80, none and 75 give 155 / 2 =
 * 77.5, shown as 78%; the one without a value doesn't count as 0.
 */
function averageAccuracy(attempts: readonly unknown[]): string {
  // `flatMap` drops the empty array that stands for a missing value, while an accuracy of 0 stays
  // in.
  const known = attempts.flatMap((attempt) => asInt(asMap(attempt).accuracy) ?? []);
  // Guards the division below, which would give NaN for an empty list.
  if (known.length === 0) return '—';
  return `${bn(Math.round(known.reduce((sum, one) => sum + one, 0) / known.length))}%`;
}

function FirstSteps() {
  const page = usePage();
  return (
    <Pressable
      onPress={() => void page.push(<GuideScreen />)}
      background="surface"
      border="hairline"
      radius={14}
      padding={16}
    >
      <Row gap={12}>
        <Icon of={Sprout} size={26} color="primary" />
        <Column grow gap={2}>
          <Text weight={600}>শুরু করব কীভাবে?</Text>
          <Text note>৬ ধাপের রোডম্যাপ ধরে এগোন।</Text>
        </Column>
        <Icon of={ChevronRight} size={20} color="muted" />
      </Row>
    </Pressable>
  );
}
