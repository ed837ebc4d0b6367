import { CoursesDeskApi } from '../../../api/desks/courses_calls';
import type { JsonMap } from '../../../util/parse';
import { isSameValue } from '../../../util/same';
import { newRow, SureRequest } from '../../../util/sure_request';
import { readWhole } from '../../../util/typed_number';

export type NewCourse = ReturnType<typeof newCourse>;

/** What the form of a new course holds. */
export const newCourse = () => ({
  title: '',
  description: '',
  trackId: null as number | null,
  price: '0',
});

/** The request that creates the course, on sale at once. */
export const newCourseBody = ({ title, description, trackId, price }: NewCourse): JsonMap => ({
  title: title.trim(),
  ...(description.trim() && { description: description.trim() }),
  ...(trackId !== null && { exam_track_id: trackId }),
  price: readWhole(price, 0),
  is_active: true,
});

/** Makes a course once, also where the answer is lost: students would see a second one beside it. */
export const courseCreation = () =>
  new SureRequest(
    CoursesDeskApi.adminCourseCreate,
    newRow(CoursesDeskApi.adminCourses, (course, sent: JsonMap) =>
      ['title', 'description', 'exam_track_id', 'price'].every((name) =>
        isSameValue(course[name], sent[name]),
      ),
    ),
  );
