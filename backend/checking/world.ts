import type { Checking } from './checkings';
import { addDemoChecking } from './demo_checking';
import type { Hold } from './holds';
import type { Piece } from './pieces';
import type { LogEntry } from './script_log';

export interface CheckingWorld {
  checkings: Checking[];
  pieces: Piece[];
  holds: Hold[];
  scriptLog: LogEntry[];
}

export const checkingWorld = (): CheckingWorld => ({
  checkings: [],
  pieces: [],
  holds: [],
  scriptLog: [],
});

export const fillCheckingWorld = addDemoChecking;
