import { Value } from './value';

/** What this device has sent that changes something: whatever was read before may be old. */
export const changes = {
  /** So often the backend has taken something. */
  taken: 0,
  /** So often it said no, or nothing: then too something may have changed. */
  unsure: new Value(0),
};
