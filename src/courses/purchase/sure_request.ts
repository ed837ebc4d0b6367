import { CourseApi, type CoursePurchase } from '../../api/course_calls';
import { HttpFailure, withLimit } from '../../util/failure';
import { asFlag, asText, type RecordMap } from '../../util/parse';

const SENT = 'অনুরোধ পাঠানো হয়েছে';
/** Longer than this nobody waits to hear whether a request has arrived after all. */
const LIMIT = 15_000;

/** Nothing was done: the client kept it back, or the backend said no. */
const isRefused = (failure: unknown): boolean =>
  failure instanceof HttpFailure &&
  (failure.kind === 'cancel' || (failure.status !== null && failure.status < 500));

/**
 * The purchase request of one course. People have paid before they send it. Where the answer is lost
 * on the way, the course itself tells whether the request has arrived: nobody is told that it failed
 * when it did not, sends it twice, or pays again.
 */
export class SureRequest {
  /** One went out, and nobody knows what became of it. */
  isUnsure = false;

  constructor(
    private readonly course: RecordMap,
    private readonly api: Pick<typeof CourseApi, 'purchaseCourse' | 'courseDetail'> = CourseApi,
  ) {}

  /** Answers what to tell the buyer. */
  async send(purchase: CoursePurchase): Promise<string> {
    if (this.isUnsure && (await this.hasArrived())) return SENT;
    try {
      const { message } = await this.api.purchaseCourse(this.course.id, purchase);
      return asText(message) || SENT;
    } catch (failure) {
      if (isRefused(failure)) throw failure;
      this.isUnsure = true;
      if (await this.hasArrived()) return SENT;
      throw failure;
    }
  }

  private async hasArrived(): Promise<boolean> {
    const isNew = (now: unknown, before: unknown) => asFlag(now) && !asFlag(before);
    try {
      const now = await withLimit(this.api.courseDetail(this.course.id), LIMIT);
      return (
        isNew(now.purchase_pending, this.course.purchase_pending) ||
        isNew(now.unlocked, this.course.unlocked)
      );
    } catch {
      return false;
    }
  }
}
