/**
 * Requests of which nobody has heard yet, by name. They outlive the form that they were sent from, but not
 * the person who has sent them.
 */
export const unheard = new Map<string, { readonly isUnsure: boolean }>();
