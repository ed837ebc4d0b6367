import { Api } from './api';
import { filePart, form } from './form';
import { get, post, remove } from './http_client';
import { needList } from './shape';
import type { Outgoing } from './transport';

/** How long a photo of a handwritten page may take to go up on a thin line, in milliseconds. */
const PHOTO_LIMIT = 180_000;

/** Written exams, as students take them. */
export const writtenCalls = ({ client: { map } }: Api) => ({
  writtenExams: async () => {
    const { exams } = await map(get('/written'));
    return exams == null ? [] : needList(exams, 'exams');
  },
  /** Only looks: nothing but `writtenStart` starts the clock. */
  writtenExam: (id: number) => map(get(`/written/${id}`, { peek: 1 })),
  writtenStart: (id: number) => map(post(`/written/${id}/start`)),
  writtenSubmit: (id: number) => map(post(`/written/${id}/submit`)),
  /** Without a question the page belongs to the whole script. */
  writtenUploadPage: (
    id: number,
    questionId: number | null,
    photo: Uint8Array<ArrayBuffer>,
    name: string,
    onProgress?: Outgoing['onProgress'],
  ) =>
    map(
      post(
        `/written/${id}/pages`,
        form({ question_id: questionId, image: filePart(photo, name) }),
        { sendLimit: PHOTO_LIMIT, onProgress },
      ),
    ),
  writtenRemovePage: (id: number, pageId: number) => map(remove(`/written/${id}/pages/${pageId}`)),
  writtenResult: (id: number) => map(get(`/written/${id}/result`)),
});

export const WrittenApi = writtenCalls(Api.I);
