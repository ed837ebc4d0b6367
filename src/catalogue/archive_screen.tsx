/*
 * Loads the archive of one scope and shows it as a catalogue page, either whole or cut down to the
 * exams the student took. Each of the two uses has its own empty text and its own list component.
 * resumeAs and resumeFrom turn the props into saved values and back, so their keys must match.
 */
import { Archive } from 'lucide-react';
import { ExamApi } from '../api/exam_calls';
import { Empty } from '../kit/look/empty';
import { useLoad } from '../kit/page/load';
import type { SavedArgs } from '../resume/resumable';
import { asRecords } from '../util/parse';
import { wasTaken } from '../widgets/exams/archive_exam_row';
import { ExamScope } from '../widgets/exams/exam_scope';
import { ArchivedExams } from './archived_exams';
import { CataloguePage, titleOf } from './catalogue_page';
import { OwnResults } from './own_results';

interface Props {
  /** Only what the student took part in. */
  mine?: boolean;
  title?: string | null;
  scope: ExamScope;
}

/** The exams of a scope that are over. */
export function ArchiveScreen({ mine = false, title, scope }: Props) {
  // The filter runs inside the loader, which is why mine is a dependency next to scope.
  const exams = useLoad(async () => {
    const all = asRecords(await ExamApi.examArchive(scope));
    return mine ? all.filter(wasTaken) : all;
  }, [scope, mine]);
  return (
    <CataloguePage title={title ?? titleOf('আর্কাইভ', scope)} of={exams}>
      {(list) => {
        if (list.length === 0) {
          return (
            <Empty icon={<Archive size={36} />}>
              {mine ? 'আপনি এখনো কোনো পরীক্ষা দেননি' : 'আর্কাইভে কোনো পরীক্ষা নেই'}
            </Empty>
          );
        }
        // The component is chosen under a capitalised name, since JSX takes a lowercase one for an
        // HTML tag.
        const View = mine ? OwnResults : ArchivedExams;
        return <View exams={list} />;
      }}
    </CataloguePage>
  );
}

// The default for mine is repeated here, so that false is saved rather than undefined.
ArchiveScreen.resumeAs = ({ mine = false, title, scope }: Props) => ({
  mine,
  title,
  scope: ExamScope.toJson(scope),
});
ArchiveScreen.resumeFrom = (saved: SavedArgs): Props => ({
  mine: saved.flag('mine'),
  title: saved.text('title', null),
  scope: ExamScope.fromJson(saved.value('scope')),
});
