import { type Plugin, registerPlugin } from '@capacitor/core';

/** Tells of what it notices by the event "call", while it has been started. */
interface ExamGuard extends Plugin {
  start(): Promise<void>;
  stop(): Promise<void>;
}

const examGuard = registerPlugin<ExamGuard>('ExamGuard');
const hearers = new Set<(method: string) => void>();

void examGuard.addListener('call', ({ method }: { method: string }) => {
  for (const hear of [...hearers]) hear(method);
});

/** The phone watches only while somebody hears. */
export function onExamGuardCall(hear: (method: string) => void): () => void {
  hearers.add(hear);
  void examGuard.start();
  return () => {
    hearers.delete(hear);
    if (hearers.size === 0) void examGuard.stop();
  };
}
