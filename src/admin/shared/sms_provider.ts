/** Who sends the text messages, as administrators know it. */
export const PROVIDER = 'SMS প্রোভাইডার';
