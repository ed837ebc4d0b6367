/*
 * Checks which picked files uploadPaperFiles sends, skips or stops at, and what it reports. Each
 * test scripts the backend's answers and compares the result with the names of the files that were
 * really sent.
 */
import { expect, test } from 'vitest';
import { writtenDeskCalls } from '../../../api/desks/written_calls';
import { scripted } from '../../../api/scripted';
import { WrittenSetup } from '../written_setup';
import { uploadPaperFiles } from './upload_files';

const MB = 1024 * 1024;
const LOST = { failed: 'connectionError' } as const;
const told = (...names: string[]) => ({ json: { paper: names.map((name, id) => ({ id, name })) } });

/**
 * The size is overridden, so the limits can be tested without building files of many megabytes.
 */
function fileOf(name: string, size = 3): File {
  const file = new File(['abc'], name);
  return Object.defineProperty(file, 'size', { value: size });
}

function setupWith(...answers: Parameters<typeof scripted>) {
  const { api, requests } = scripted(...answers);
  const setup = new WrittenSetup(7, () => {}, writtenDeskCalls(api));
  setup.enter();
  setup.record = told().json;
  // Takes names from form bodies only, so reads of the record are not counted.
  const sent = () =>
    requests.flatMap(({ body }) =>
      body instanceof FormData ? (body.get('file') as File).name : [],
    );
  return { setup, sent };
}

test('what is too large is passed over, by the name in lower case', async () => {
  const { setup, sent } = setupWith(told('a'));
  // The limits themselves are allowed: 8 MB passes for a picture, one byte more does not. The
  // ending .PDF must count as a PDF, or 15 MB would be refused.
  const files = [fileOf('ছবি.jpg', 8 * MB + 1), fileOf('a.PDF', 15 * MB), fileOf('b.png', 8 * MB)];
  expect(await uploadPaperFiles(setup, files)).toEqual({
    count: 2,
    problem: '"ছবি.jpg" অনেক বড় — ছবি সর্বোচ্চ ৮MB, PDF ১৫MB।',
    isComplete: false,
    record: told('a').json,
  });
  expect(sent()).toEqual(['a.PDF', 'b.png']);
});

test('a PDF without its ending gets one, and what is neither PDF nor picture is passed over', async () => {
  const { setup, sent } = setupWith(told('DOC-1.pdf'));
  // It has neither ending nor type, so only its first bytes show that it is a PDF.
  const pdf = new File(['%PDF-1.4'], 'DOC-1');
  expect(await uploadPaperFiles(setup, [fileOf('a.txt'), pdf])).toEqual({
    count: 1,
    problem: '"a.txt" PDF বা ছবি নয় — অন্য ফাইল বেছে নিন।',
    isComplete: false,
    record: told('DOC-1.pdf').json,
  });
  expect(sent()).toEqual(['DOC-1.pdf']);
});

test('the first failure ends it, and what has gone up stays; a file that can’t be read is no error', async () => {
  const no = { status: 422, json: { message: 'এই ছবি নয়।' } };
  const { setup, sent } = setupWith(told('1.jpg'), no);
  const gone = fileOf('0.jpg');
  // Reading fails, so it is skipped without a problem being noted. The refusal of 2.jpg then ends
  // the loop before 3.jpg, leaving one of four.
  gone.arrayBuffer = () => Promise.reject(new Error());
  const files = [gone, fileOf('1.jpg'), fileOf('2.jpg'), fileOf('3.jpg')];
  const upload = await uploadPaperFiles(setup, files);
  const { json: record } = told('1.jpg');
  expect(upload).toEqual({ count: 1, problem: 'এই ছবি নয়।', isComplete: false, record });
  expect(sent()).toEqual(['1.jpg', '2.jpg']);
  const none = { count: 0, problem: null, isComplete: false };
  expect(await uploadPaperFiles(setup, [gone])).toMatchObject(none);
});

test('a file whose answer was lost goes up once, also when it is picked again', async () => {
  // The first pick loses both the upload's answer and the look for the file. The second pick finds
  // the file in the record, so it counts as arrived without being sent again.
  const { setup, sent } = setupWith(LOST, LOST, told('lost.jpg'));
  const pick = () => uploadPaperFiles(setup, [fileOf('lost.jpg')]);
  expect((await pick()).problem).toContain('উত্তর আসেনি');
  expect(await pick()).toMatchObject({ count: 1, problem: null, isComplete: true });
  expect(sent()).toEqual(['lost.jpg']);
});
