import { AccountApi } from '../api/account_calls';
import { Api } from '../api/api';
import { replaceInAddress, startParameter } from '../device/links';
import { withLimit } from '../util/failure';
import { asId } from '../util/parse';

/** How long the first screen waits for an offer to be claimed, in milliseconds. */
const CLAIM_LIMIT = 8000;

/** The exam that the last claimed offer named; it counts for the whole run. */
let pendingSharedExamId: number | null = null;

/** The exam that the link which started the client points to. */
export const sharedExamId = (): number | null =>
  asId(startParameter('exam')) ?? pendingSharedExamId;

/** A link with "j" claims a free-exam offer, which may sign the visitor in. */
export async function claimOffer(): Promise<void> {
  pendingSharedExamId = null;
  const code = startParameter('j');
  if (!code) return;
  let givenUp = false;
  try {
    const claim = claimOnce(code, () => givenUp);
    pendingSharedExamId = (await withLimit(claim, CLAIM_LIMIT)).examId;
  } catch {
    givenUp = true;
  }
}

/**
 * Once it is answered, or somebody signs out, the code is gone from the address: it would sign its owner in again,
 * whoever sits there by then. Who has to take part as a visitor still finds the exam.
 */
async function claimOnce(code: string, givenUp: () => boolean) {
  const claim = await AccountApi.claimOfferLink(code, givenUp);
  if (claim.isAnswered) {
    const isVisitor = Api.I.token === null && claim.examId !== null;
    replaceInAddress('j', isVisitor ? { exam: String(claim.examId) } : {});
  } else {
    Api.user.watch(() => {
      if (Api.userId === null) replaceInAddress('j', {});
    });
  }
  return claim;
}
