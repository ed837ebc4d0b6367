import { Copy, Share2 } from 'lucide-react';
import { useState } from 'react';
import { ExamsDeskApi } from '../../../api/desks/exams_calls';
import { showSnack } from '../../../kit/layers/messenger';
import { IconButton } from '../../../kit/look/button';
import { Column, ResponsiveCenter } from '../../../kit/look/layout';
import { Loaded, useLoad } from '../../../kit/page/load';
import { Page } from '../../../kit/page/page';
import { usePage } from '../../../kit/page/page_context';
import { Renewing } from '../../../kit/page/renewing';
import { useUnsaved } from '../../../kit/page/unsaved';
import type { SavedArgs } from '../../../trail/resumable';
import { Refusal } from '../../../util/failure';
import { asId, asInt, asText, type JsonMap } from '../../../util/parse';
import { readWhole } from '../../../util/typed_number';
import { CourseQuestionsScreen } from '../../pages';
import { copyExamLink } from '../../shared/exam_link';
import { openExamAccess } from '../access_dialog';
import { addExamQuestions } from '../adding/exam_question_add_sheet';
import { isDraft } from '../record/exam_record';
import { DraftBanner } from './draft_banner';
import { countText, type ExamContent, hasWritten, isWrittenOnly } from './exam_content';
import { isChanged, settingsBody } from './exam_settings';
import { examReader, loadedExam, withSaved } from './loaded_exam';
import { QuestionList } from './question_list';
import { SettingsForm } from './settings_form';
import { useExamSettings } from './use_exam_settings';
import { WrittenPart } from './written_part';

const NOTHING = loadedExam({}, { courses: [], tracks: [] });

interface Props {
  id: number;
}

/** Changes all that there is to an exam: its settings, its questions, and whether students see it. */
export function ExamEditScreen({ id }: Props) {
  const page = usePage();
  const [read] = useState(() => examReader(id));
  const load = useLoad(read, [read]);
  const loaded = load.state.is === 'loaded' ? load.state.value : NOTHING;
  const { exam, questions } = loaded;
  const { settings, stored, change, saved, giveWay } = useExamSettings(loaded.settings);
  useUnsaved(isChanged(settings, stored));

  /** What the written part has told since the exam was read. */
  const [told, setTold] = useState<{ of: JsonMap; mode: string; written: number } | null>(null);
  const content: ExamContent = {
    mode: asText(exam.mode) || 'MCQ',
    written: asInt(exam.written_questions_count) ?? 0,
    ...(told?.of === exam && told),
    mcq: questions.length,
  };
  const [additions, setAdditions] = useState(0);

  /** After a change of something else than the settings, which give way to the stored ones. */
  const renew = async () => {
    giveWay();
    await load.renew();
  };

  const save = async () => {
    if (!settings.title.trim()) throw new Refusal('পরীক্ষার নাম দিন', 'title');
    if (!readWhole(settings.minutes, null)) throw new Refusal('সঠিক সময় (মিনিট) দিন', 'minutes');
    await ExamsDeskApi.adminUpdateExam(id, settingsBody(settings, stored));
    saved(settings);
    if (page.shown) showSnack('পরীক্ষার সেটিংস সংরক্ষণ হয়েছে ✓');
    await load.reload();
  };

  const share = async () => {
    const { access_mode, preset_mobiles } = exam;
    const { title } = settings;
    if (await openExamAccess(page, { id, title, access_mode, preset_mobiles })) await renew();
  };

  const add = async () => {
    const { title } = settings;
    const added = await addExamQuestions(page, {
      examId: id,
      title,
      mode: 2,
      mcqCount: questions.length,
    });
    if (!added) return;
    if (added.written) setAdditions((now) => now + 1);
    await renew();
  };

  /** The course that the exam is stored in, whatever is chosen above. */
  const courseId = asId(exam.course_id);
  const openCourse = async (course: number) => {
    const title = asText(exam.course_title) || 'কোর্স';
    await page.push(<CourseQuestionsScreen course={course} title={title} event={id} />);
    await renew();
  };

  const mended = async (questionId: number, question: JsonMap | undefined) => {
    if (question) load.change((now) => withSaved(now, questionId, question));
    giveWay();
    await load.reload();
  };

  return (
    <Page
      dark
      fill
      title="পরীক্ষা সম্পাদনা"
      actions={
        <>
          <IconButton
            icon={<Share2 size={22} />}
            label="শেয়ার লিংক ও অ্যাক্সেস"
            disabled={loaded === NOTHING}
            onPress={() => share()}
          />
          <IconButton
            icon={<Copy size={22} />}
            label="লিংক কপি"
            onPress={() => copyExamLink(page, id)}
          />
        </>
      }
      head={<Renewing of={load} />}
    >
      <Loaded of={load} retry={false}>
        {() => (
          <ResponsiveCenter maxWidth={760} padding={[16, 16, 40, 16]}>
            <Column gap={28}>
              {isDraft(exam) && (
                <DraftBanner examId={id} count={countText(content)} onPublished={renew} />
              )}
              <SettingsForm
                loaded={loaded}
                settings={settings}
                onChange={change}
                isWrittenOnly={isWrittenOnly(content)}
                onSave={save}
              />
              {hasWritten(content) && (
                <WrittenPart
                  // What was added in the sheet it has to read by itself.
                  key={`written-${id}-${additions}`}
                  examId={id}
                  hasMcq={questions.length > 0}
                  onRecord={(mode, written) =>
                    setTold({ of: exam, mode: mode ?? content.mode, written })
                  }
                />
              )}
              <QuestionList
                examId={id}
                questions={questions}
                content={content}
                onCourse={courseId === null ? undefined : () => void openCourse(courseId)}
                onAdd={() => void add()}
                onMended={mended}
                onDetached={renew}
              />
            </Column>
          </ResponsiveCenter>
        )}
      </Loaded>
    </Page>
  );
}

ExamEditScreen.resumeAs = ({ id }: Props) => ({ id });
ExamEditScreen.resumeFrom = (saved: SavedArgs): Props => ({ id: saved.int('id') });
