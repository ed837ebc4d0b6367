import { inAddress } from '../../util/address';
import { decodeJson, HttpFailure, Refusal } from '../../util/failure';
import { asMap, asNum, asText } from '../../util/parse';
import { filePart, form } from '../form';
import { ask, type HttpClient, remove } from '../http_client';
import { persist } from '../persist';
import { needNumber } from '../shape';

/** The size of the pieces in which a file goes out, in bytes, unless the backend names another one. */
const PIECE = 4 * 1024 * 1024;

/**
 * Longer than usual: on a slow connection a piece takes its time, and the backend stores it before it
 * answers.
 */
const LIMITS = { sendLimit: 300_000, silenceLimit: 120_000 };

/** Called after every piece with the bytes that the backend has by now, and the size of the file. */
export type UploadProgress = (received: number, size: number) => void;

/**
 * Uploads a PDF in pieces, each from the byte up to which the backend has the file. Answers a token, by which
 * one document can use the file.
 */
export async function uploadDocFile(
  client: HttpClient,
  file: File,
  onProgress: UploadProgress,
): Promise<string> {
  const { name, size } = file;
  const begin = () =>
    client.map(ask('/admin/doc-uploads', { name, size, mime: 'application/pdf' }));
  // An upload that is begun twice does no harm: the backend forgets the one that is not continued.
  const { token, chunk_bytes } = await persist(begin);
  const path = `/admin/doc-uploads/${inAddress(asText(token))}`;
  const most = Math.trunc(needNumber(chunk_bytes ?? PIECE, 'chunk_bytes'));
  let received = 0;
  try {
    while (received < size) {
      const piece = new Uint8Array(
        await readable(file.slice(received, received + most).arrayBuffer()),
      );
      const now = await sendPiece(client, path, received, piece);
      // Any other number would leave a gap in the file, or never come to an end.
      if (now <= received || now > received + piece.length) {
        throw new Error(`পুরো ফাইল পাঠানো যায়নি (${now}/${size} বাইট)।`);
      }
      received = now;
      onProgress(received, size);
    }
  } catch (failure) {
    await client.nothing({ ...remove(path), asks: true }).catch(() => {});
    throw failure;
  }
  return asText(token);
}

/** Reads a picked file, with a failure in words where it was moved or changed since. */
export const readable = <T>(reading: Promise<T>): Promise<T> =>
  reading.catch(() => {
    throw new Refusal('ফাইলটি আর পড়া যাচ্ছে না — আবার বেছে নিন');
  });

/** Sends one piece and answers how many bytes the backend has by then. */
function sendPiece(
  { map }: HttpClient,
  path: string,
  offset: number,
  piece: Uint8Array<ArrayBuffer>,
): Promise<number> {
  const end = offset + piece.length;
  const send = async () => {
    try {
      const body = form({ offset, chunk: filePart(piece, 'chunk') });
      const reply = await map(ask(path, body, LIMITS));
      return Math.trunc(needNumber(reply.received, 'received'));
    } catch (failure) {
      if (!isElsewhere(failure)) throw failure;
      const held = heldOf(failure);
      // The piece has arrived, and only its answer was lost.
      if (held === end) return end;
      if (held === offset) throw failure;
      throw new Error('আপলোড মিলছে না — আবার শুরু করুন।');
    }
  };
  return persist(send, (failure) => isElsewhere(failure) || isBackendFault(failure));
}

/** Whether the backend has another number of bytes than the piece begins at. */
const isElsewhere = (failure: unknown): failure is HttpFailure =>
  failure instanceof HttpFailure && failure.status === 409;

const isBackendFault = (failure: unknown): boolean =>
  failure instanceof HttpFailure && (failure.status ?? 0) >= 500;

const heldOf = ({ reply }: HttpFailure): number | null =>
  asNum(asMap(decodeJson(reply?.body)).received);
