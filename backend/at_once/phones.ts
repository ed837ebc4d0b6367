import { clientScript } from './client_script';
import type { Phone } from './phone';

type TeachersClient = typeof import('./teachers_client');
type StudentsClient = typeof import('./students_client');
type ExamClient = typeof import('./exam_client');

export type TeachersPhone = Phone<TeachersClient>;
export type StudentsPhone = Phone<StudentsClient>;
export type ExamDevice = Phone<ExamClient>;

/** What starts on the phone of each kind of person. */
export const clients = async () => ({
  teacher: await clientScript<TeachersClient>(new URL('./teachers_client.ts', import.meta.url)),
  student: await clientScript<StudentsClient>(new URL('./students_client.ts', import.meta.url)),
});

/** What a device starts that an exam with questions to tick is sat on. */
export const examClient = () =>
  clientScript<ExamClient>(new URL('./exam_client.ts', import.meta.url));
