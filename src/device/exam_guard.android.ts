import { type PluginListenerHandle, registerPlugin } from '@capacitor/core';

interface ExamGuard {
  start(): Promise<void>;
  stop(): Promise<void>;
  addListener(
    event: 'call',
    hear: (call: { method: string }) => void,
  ): Promise<PluginListenerHandle>;
}

const examGuard = registerPlugin<ExamGuard>('ExamGuard');
let hearers = 0;

/** The phone watches only while somebody hears. */
export function onExamGuardCall(hear: (method: string) => void): () => void {
  const listener = examGuard.addListener('call', ({ method }) => hear(method));
  hearers += 1;
  void examGuard.start();
  return () => {
    void listener.then(({ remove }) => remove());
    hearers -= 1;
    if (hearers === 0) void examGuard.stop();
  };
}
