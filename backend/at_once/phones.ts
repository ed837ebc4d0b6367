import { clientScript } from './client_script';
import type { Phone } from './phone';

type TeachersClient = typeof import('./teachers_client');
type StudentsClient = typeof import('./students_client');

export type TeachersPhone = Phone<TeachersClient>;
export type StudentsPhone = Phone<StudentsClient>;

/** What starts on the phone of each kind of person. */
export const clients = async () => ({
  teacher: await clientScript<TeachersClient>(new URL('./teachers_client.ts', import.meta.url)),
  student: await clientScript<StudentsClient>(new URL('./students_client.ts', import.meta.url)),
});
