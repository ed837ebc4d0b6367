/*
 * Loads one exam and lets its settings, questions and draft state be edited on a single page. A
 * reader made once per screen feeds the load, and the form builds its draft from what was loaded.
 * The settings form edits that draft and saves it through one request, while the banner, the
 * written part and the question list act on the exam by themselves.
 */
import { Copy, Share2 } from 'lucide-react';
import { useState } from 'react';
import { ExamsDeskApi } from '../../../api/desks/exams_calls';
import { useLoadedForm } from '../../../kit/fields/use_record_form';
import { showSnack } from '../../../kit/layers/messenger';
import { IconButton } from '../../../kit/look/button';
import { Column, ResponsiveCenter } from '../../../kit/look/layout';
import { Loaded, useLoad } from '../../../kit/page/load';
import { Page } from '../../../kit/page/page';
import { usePage } from '../../../kit/page/page_context';
import { Renewing } from '../../../kit/page/renewing';
import { useUnsaved } from '../../../kit/page/unsaved';
import type { SavedArgs } from '../../../resume/resumable';
import { Refusal } from '../../../util/failure';
import { readWhole } from '../../../util/typed_number';
import { copyExamLink } from '../../shared/exam_link';
import { openExamAccess } from '../access_dialog';
import { isDraft } from '../record/exam_record';
import { DraftBanner } from './draft_banner';
import { countText, hasWritten } from './exam_content';
import { isChanged, settingsBody, settingsOf } from './exam_settings';
import { examReader, type LoadedExam } from './loaded_exam';
import { QuestionList } from './question_list';
import { SettingsForm } from './settings_form';
import { WrittenPart } from './written_part';

interface Props {
  id: number;
}

/**
 * Before the first load there is no exam, so blank settings stand in and the form has a complete
 * draft from the first render.
 */
const storedIn = (loaded?: LoadedExam) => loaded?.settings ?? settingsOf({});

/** Changes all that there is to an exam: its settings, its questions, and whether students see it. */
export function ExamEditScreen({ id }: Props) {
  const page = usePage();
  // The reader remembers the course and track lists between loads. Making it anew on each render
  // would lose them, and would also change the dependency of useLoad each time.
  const [read] = useState(() => examReader(id));
  const load = useLoad(read, [read]);
  const form = useLoadedForm(load, {
    read,
    draftOf: storedIn,
    // Runs on the typed text. The second argument of a Refusal names the setting that is at fault.
    check: ({ title, minutes }) => {
      if (!title.trim()) throw new Refusal('পরীক্ষার নাম দিন', 'title');
      // Zero is refused along with unreadable text, since both end up falsy here.
      if (!readWhole(minutes, null)) throw new Refusal('সঠিক সময় (মিনিট) দিন', 'minutes');
    },
    together: [['day', 'startTime']],
  });
  // These are the settings as typed, not as stored; the title taken from them reaches the access
  // dialog and the question list before it is saved.
  const { draft: settings } = form;
  const { title } = settings;
  // The form's own flag is not enough: a space added after the title counts as typing, but
  // settingsBody trims it and there is nothing to store. So the two request bodies are compared as
  // well.
  useUnsaved(form.isChanged && isChanged(settings, storedIn(load.value)));

  const save = async () => {
    // The stored side comes from the record that save hands over, not from the one in this render.
    // It decides whether the end time of an exam without a day counts as changed.
    await form.save((settings, now) =>
      ExamsDeskApi.adminUpdateExam(id, settingsBody(settings, storedIn(now))),
    );
    if (page.shown) showSnack('পরীক্ষার সেটিংস সংরক্ষণ হয়েছে ✓');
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
            disabled={!load.value}
            onPress={() => openExamAccess(page, { id, title })}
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
      <Loaded of={load}>
        {(loaded) => (
          <ResponsiveCenter maxWidth={760} padding={[16, 16, 40, 16]}>
            <Column gap={28}>
              {isDraft(loaded.exam) && (
                <DraftBanner
                  examId={id}
                  count={async () => countText((await load.newest()).content)}
                />
              )}
              <SettingsForm
                loaded={loaded}
                settings={settings}
                onChange={form.form.type}
                of={form}
                onSave={save}
              />
              {hasWritten(loaded.content) && (
                <WrittenPart examId={id} hasMcq={loaded.questions.length > 0} />
              )}
              <QuestionList examId={id} title={title} loaded={loaded} />
            </Column>
          </ResponsiveCenter>
        )}
      </Loaded>
    </Page>
  );
}

// Must agree with resumeFrom below: the key written here, "id", is the one read back there as a
// whole number.
ExamEditScreen.resumeAs = ({ id }: Props) => ({ id });
ExamEditScreen.resumeFrom = (saved: SavedArgs): Props => ({ id: saved.int('id') });
