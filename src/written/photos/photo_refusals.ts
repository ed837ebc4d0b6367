import { HttpFailure } from '../../util/failure';

/** Answers that say no to whoever asks, or to the moment, and nothing of the photo. */
const NOT_THE_PHOTO = [401, 403, 408, 409, 429];

/** The backend has decided. Without an answer nobody knows what has become of a photo. */
export const isAnswer = (failure: unknown): failure is HttpFailure & { status: number } =>
  failure instanceof HttpFailure && failure.status !== null && failure.status < 500;

/** This photo can't be taken. */
export const isRefusal = (failure: unknown): boolean =>
  isAnswer(failure) && !NOT_THE_PHOTO.includes(failure.status);

/** The answer to a look at the record: the exam is gone, or not this student's any more. */
export const isShut = (failure: unknown): boolean =>
  isAnswer(failure) && [403, 404].includes(failure.status);
