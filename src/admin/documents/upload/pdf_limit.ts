/*
 * Starts with `PDF_LIMIT` and takes the backend's `max_bytes` once it arrives, if that is above 0.
 */
import { useEffect, useState } from 'react';
import { DocumentsDeskApi } from '../../../api/desks/documents_calls';
import { asInt } from '../../../util/parse';
import { PDF_LIMIT } from './picked_files';

/** The largest PDF that the backend takes, in bytes. */
export function usePdfLimit(): number {
  const [limit, setLimit] = useState(PDF_LIMIT);
  useEffect(() => {
    let isGone = false;
    const take = async () => {
      const most = asInt((await DocumentsDeskApi.adminDocUploadLimits()).max_bytes) ?? 0;
      if (most > 0 && !isGone) setLimit(most);
    };
    // A failed request is passed over in silence, and the limit stays as it was.
    take().catch(() => {});
    return () => {
      isGone = true;
    };
  }, []);
  return limit;
}
