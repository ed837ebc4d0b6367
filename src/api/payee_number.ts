const setting: string | undefined = import.meta.env.VITE_PAYEE_NUMBER;

/**
 * The mobile number that people send money to, where the backend names none: the build's setting.
 * Without one it is empty, and no number is shown: a wrong one would cost people their money.
 */
export const payeeNumber = setting?.trim() ?? '';
