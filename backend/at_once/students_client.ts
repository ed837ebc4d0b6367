/** What a student's screens work with, in exams and where something is sold. */
export { Api } from '../../src/api/api';
export { CourseApi } from '../../src/api/course_calls';
export { StoreApi } from '../../src/api/store_calls';
export { courseRequest } from '../../src/courses/purchase/course_request';
export { pickTier, purchaseOf, startOrder, withMember } from '../../src/courses/purchase/order';
export { redeemRequest } from '../../src/courses/seats/redeem_request';
export { seatAssignment } from '../../src/courses/seats/seat_assignment';
export { ExamSitting } from '../../src/exam/exam_sitting';
export { PageRoute, rootNavigator, stagedLayers } from '../../src/kit/page/navigator';
export { itemPurchase } from '../../src/store/buy_item';
export { bookOrder } from '../../src/store/order_book';
export { planRequest } from '../../src/store/subscribe';
export { answerPhotos } from '../../src/written/photos/answer_photos';
export { takeUpPhotos } from '../../src/written/photos/outboxes';
export { WrittenExam } from '../../src/written/written_exam';
