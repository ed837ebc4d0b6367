import { useState } from 'react';
import { QuestionsDeskApi } from '../../../api/desks/questions_calls';
import { confirm } from '../../../kit/layers/dialog';
import { usePage } from '../../../kit/page/page_context';
import type { JsonMap } from '../../../util/parse';
import { sendingMany } from './many_at_once';

/** The first line of a CSV with questions. The backend reads the rest, too. */
export const CSV_HEADER = 'Question,A,B,C,D,Correct,Explanation,Subject,Topic,Difficulty';

export const CSV_SAMPLE = `${CSV_HEADER}
"রাজধানী কোথায়?",ঢাকা,চট্টগ্রাম,খুলনা,সিলেট,A,রাজধানী ঢাকা।,সাধারণ জ্ঞান,বাংলাদেশ বিষয়াবলি,EASY`;

interface Csv {
  text: string;
  difficulty: string;
  examId: number | null;
}

/**
 * Uploads questions as CSV text into the bank, and into an exam if one is named. The text stays after the
 * upload.
 */
export function useCsvUpload(examId: number | null, onDone?: () => void) {
  const page = usePage();
  const [text, setText] = useState('');
  const [difficulty, setDifficulty] = useState('MEDIUM');
  const [result, setResult] = useState<JsonMap | null>(null);
  const [uploaded, setUploaded] = useState('');
  const [isSending, setSending] = useState(false);
  const [sending] = useState(() =>
    sendingMany((csv: Csv) =>
      QuestionsDeskApi.adminBulkQuestions(csv.text, csv.difficulty, csv.examId),
    ),
  );

  const send = async () => {
    const { reply } = await sending.send({ text, difficulty, examId });
    setUploaded(text);
    if (reply) setResult(reply);
    onDone?.();
  };

  /** Uploads the text. The promise fails as the request does. */
  const upload = async () => {
    if (!text.trim()) return;
    if (text === uploaded && !(await confirm(page, TWICE))) return;
    setSending(true);
    await send().finally(() => setSending(false));
  };

  return {
    text,
    setText,
    difficulty,
    setDifficulty,
    /** The last reply. */
    result,
    upload,
    isSending,
    /** Whether the text would be lost: it was neither uploaded, nor is it the sample. */
    isUnsent: text.trim() !== '' && text !== uploaded && text !== CSV_SAMPLE,
  };
}

const TWICE = {
  title: 'আবার আপলোড করবেন?',
  text: 'এই CSV একবার আপলোড হয়েছে। আবার করলে একই প্রশ্ন প্রশ্নব্যাংকে দুবার থাকবে।',
  yes: 'আবার আপলোড',
};
