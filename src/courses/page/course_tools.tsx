/*
 * Builds the folder grid of a course page and ties each tile to the sheet it opens. The sheets are
 * filled from the detail that the page already holds, except the one for mistakes, which gets only
 * the course id and loads its own data. Two helpers carry the wiring: one turns content into a
 * press handler, the other puts the request to buy in place of an exam action while the course is
 * locked. Materials and corrections get no handler when their lists are empty.
 */
import type { ReactNode } from 'react';
import { Column } from '../../kit/look/layout';
import { Text } from '../../kit/look/text';
import { usePage } from '../../kit/page/page_context';
import { asList, asMap, asText, type RecordMap } from '../../util/parse';
import { askToBuyCourse, openPaper, openResult, practiseExam } from '../../widgets/exams/open_exam';
import { CorrectionsSheet } from '../mistakes/corrections_sheet';
import { CourseMistakesSheet } from '../mistakes/course_mistakes_sheet';
import { openToolSheet } from '../sheets/sheet_scaffold';
import { ArchiveSheet } from '../tools/archive_sheet';
import { MaterialsSheet } from '../tools/materials_sheet';
import { MeritSheet } from '../tools/merit_sheet';
import { RoutineSheet } from '../tools/routine_sheet';
import { SyllabusSheet } from '../tools/syllabus_sheet';
import { ToolsGrid } from '../tools/tools_grid';
import type { CourseDetail } from './course_detail';
import { SectionTitle } from './section_title';

/** The ways into all that the course keeps. The sheets show what the page has loaded. */
export function CourseTools({ detail: { course, unlocked, ...exams } }: { detail: CourseDetail }) {
  const page = usePage();
  const about = { courseId: course.id, title: asText(course.title) };
  // A field that the reply lacks becomes an empty list, so its count reads 0 and nothing below has
  // to check for it.
  const maps = (list: unknown) => asList(list).map(asMap);
  const materials = maps(course.materials);
  const corrections = maps(course.corrections);
  // Returns a handler and opens nothing itself. The content is created on each render, so a press
  // opens the sheet with the lists of the latest render; an open sheet is not handed newer ones
  // from here.
  const sheet = (content: ReactNode) => () => void openToolSheet(page, content);
  // While the course is locked the result is askToBuyCourse itself, which then receives the exam
  // in place of the action. The choice is made during render, so a purchase takes effect here once
  // the page renders with the new detail.
  const ifOpen = (act: (exam: RecordMap) => void) => (unlocked ? act : askToBuyCourse);
  return (
    <Column gap={10}>
      <SectionTitle>কোর্সের ফোল্ডার</SectionTitle>
      <Text note height={1.55}>
        প্রশ্নপত্র, সমাধান, লেকচার-শিট, রুটিন ও সিলেবাস — ফোল্ডারে ট্যাপ করলে ভেতরের সবকিছু খুলে যাবে।
      </Text>
      <ToolsGrid
        archiveCount={exams.archive.length}
        materialsCount={materials.length}
        correctionsCount={corrections.length}
        onArchive={sheet(
          <ArchiveSheet
            exams={exams.archive}
            unlocked={unlocked}
            onQuestions={ifOpen((exam) => openPaper(page, exam))}
            onTake={ifOpen((exam) => practiseExam(page, exam))}
            onResult={ifOpen((exam) => openResult(page, exam))}
          />,
        )}
        onMaterials={
          materials.length > 0
            ? sheet(
                <MaterialsSheet
                  courseId={course.id}
                  materials={materials}
                  folders={maps(course.material_folders)}
                  locked={!unlocked}
                />,
              )
            : undefined
        }
        onRoutine={sheet(
          <RoutineSheet
            {...about}
            routineDoc={asMap(course.routine_doc)}
            running={exams.running}
            upcoming={exams.upcoming}
          />,
        )}
        onSyllabus={sheet(
          <SyllabusSheet
            {...about}
            doc={asMap(course.syllabus_doc)}
            parts={maps(course.syllabus_parts)}
            syllabus={maps(course.syllabus)}
          />,
        )}
        onCorrections={
          corrections.length > 0 ? sheet(<CorrectionsSheet corrections={corrections} />) : undefined
        }
        onMistakes={sheet(<CourseMistakesSheet courseId={course.id} />)}
        onMerit={sheet(<MeritSheet merit={asMap(course.merit)} />)}
      />
    </Column>
  );
}
