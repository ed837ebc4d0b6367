/** What the service writes to people's phones about. */
export const MESSAGE_TYPES = {
  otp: 'লগইন ও রেজিস্ট্রেশনের কোড',
  password: 'পাসওয়ার্ড রিসেটের কোড',
  seat: 'গ্রুপের আসন',
  support: 'সাপোর্টের উত্তর',
  reminder: 'পরীক্ষার রিমাইন্ডার',
  marketing: 'মার্কেটিং',
  test: 'টেস্ট',
};

export type MessageType = keyof typeof MESSAGE_TYPES;

/** People can't get in without these. */
export const CODE_TYPES: readonly MessageType[] = ['otp', 'password'];

export const isMessageType = (key: unknown): key is MessageType =>
  typeof key === 'string' && Object.hasOwn(MESSAGE_TYPES, key);
