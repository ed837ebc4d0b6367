/** Why a payment was taken out of the ledger. It stays as it was, but counts nowhere. */
export interface Removal {
  note: string;
  /** Who did it. */
  adminId: number;
  at: number;
}

/** A payment that may be taken out, and put back. */
export interface Removable {
  removal?: Removal | undefined;
}

export const isCounted = ({ removal }: Removable): boolean => removal === undefined;
