/*
 * Wraps the bulk request of an exam in a shared sure request and turns its outcome into a count as
 * text.
 */
import { useState } from 'react';
import { useSureRequest } from '../../../kit/fields/use_sure_request';
import { asText, type JsonMap } from '../../../util/parse';
import { SureRequest } from '../../../util/sure_request';
import { newQuestions, type Typed } from '../added_rows';
import type { WrittenSetup } from '../written_setup';
import { findMany } from './many_questions';

/** Adds many questions to an exam in one request, never twice, and answers how many were added. */
export function useManyQuestions(setup: WrittenSetup): (body: JsonMap) => Promise<string> {
  const { examId, calls } = setup;
  // One identity for as long as the component lives, so repeated tries count as the same form.
  const [form] = useState({});
  const adding = useSureRequest(
    `questions of exam ${examId}`,
    () =>
      new SureRequest(
        ({ body }: Typed) => calls.adminWrittenBulkQuestions(examId, body),
        newQuestions(setup, findMany),
      ),
    ({ rows }) => void setup.added(addedMany(rows.length)),
  );
  return async (body) => {
    const { reply, found } = await adding.send({ form, body });
    // The reply's own count comes first; without a reply, the rows found in the record are
    // counted, so 3 rows give "3".
    return asText(reply ? reply.added : found?.rows.length) || '0';
  };
}

export const addedMany = (count: number | string): string => `${count} টি প্রশ্ন যোগ হয়েছে।`;
