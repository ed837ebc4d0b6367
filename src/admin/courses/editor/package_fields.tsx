/*
 * Edits how a course relates to combined packages: either it opens other courses for its buyers,
 * or it sells one part of such a package. The draft's `bundle` decides what is visible, as the
 * choice of a part appears just while no member course is picked. Both choices are written
 * straight to the draft through `set`, and both are disabled while the form is being sent.
 */
import { Layers, Split } from 'lucide-react';
import { useContext } from 'react';
import { Chips, MultiChips } from '../../../kit/fields/chips';
import { Sending } from '../../../kit/look/button';
import { Divider } from '../../../kit/look/layout';
import { Text } from '../../../kit/look/text';
import { asText, type RecordMap } from '../../../util/parse';
import { CardHead } from '../../shared/card_head';
import { PLAN_PARTS } from '../record/course_record';
import { type CourseDraft, possibleMembers } from './course_draft';

/**
 * The contract between the owner of a course draft and the groups of fields that edit it.
 */
export interface DraftProps {
  draft: CourseDraft;
  /**
   * Curried, so that set('bundle') is itself a handler that fits onChange, with its value typed by
   * the field's name. A wrong type for a field fails at compile time.
   */
  set: <K extends keyof CourseDraft>(name: K) => (value: CourseDraft[K]) => void;
}

/** Which other courses somebody gets who buys this one; or which part of such a package this course sells. */
export function PackageFields({
  draft,
  set,
  courseId,
  courses,
}: DraftProps & { courseId: number; courses: readonly RecordMap[] | undefined }) {
  // While `courses` is undefined, a waiting note takes the place of the chips. Picking a first
  // member hides the choice of a part, but the hiding itself writes nothing to draft.planPart.
  const isSaving = useContext(Sending) === 'running';
  return (
    <>
      <Divider />
      <CardHead small icon={Layers} color="teal" title="কম্বাইন্ড প্যাকেজ" />
      <Text note>
        এই কোর্সটা কিনলে নিচে বাছা কোর্সগুলোও খুলে যাবে (যেমন প্রিলি + লিখিত)। কিছু না বাছলে সাধারণ কোর্স। ভেতরের
        কোনো কোর্স আগে কেনা থাকলে শিক্ষার্থী এই প্যাকেজটা আর দেখবেন না।
      </Text>
      {courses ? (
        <MultiChips
          label="কম্বাইন্ড প্যাকেজ"
          disabled={isSaving}
          choices={possibleMembers(courses, courseId).map(({ id, title }) => ({
            value: id,
            label: asText(title),
            'data-key': `bundle-pick-${id}`,
          }))}
          values={draft.bundle}
          onChange={set('bundle')}
        />
      ) : (
        <Text note>কোর্সের তালিকা আসছে…</Text>
      )}
      {draft.bundle.length === 0 && (
        <>
          <Divider />
          <CardHead small icon={Split} color="teal" title="প্যাকেজের কোন অংশ" />
          <Text note>
            এই কোর্সটা কম্বাইন্ড প্যাকেজের ভেতরে থাকলে বাছুন। তখন এখানে আলাদা পরীক্ষা লাগবে না — মূল (কম্বাইন্ড) কোর্সে
            দেওয়া ঐ অংশের পরীক্ষা ও PDF এই কোর্সের ক্রেতারা নিজে থেকেই পাবেন, মেধাতালিকাও একটাই।
          </Text>
          <Chips
            label="প্যাকেজের কোন অংশ"
            disabled={isSaving}
            choices={[{ value: null, label: 'অংশ নয়' }, ...PLAN_PARTS].map((part) => ({
              ...part,
              'data-key': `plan-part-${part.value ?? 'none'}`,
            }))}
            value={draft.planPart}
            onChange={set('planPart')}
          />
        </>
      )}
    </>
  );
}
