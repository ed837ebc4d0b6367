/*
 * Holds the lists that checking works on as one slice of the world. Each call of the factory makes
 * new empty arrays, so two worlds share no records, and filling them with demo data is a separate
 * step.
 */
import type { Checking } from './checkings';
import { addDemoChecking } from './demo_checking';
import type { Hold } from './holds';
import type { Piece } from './pieces';
import type { LogEntry } from './script_log';
import type { Teacher } from './teachers';

export interface CheckingWorld {
  teachers: Teacher[];
  checkings: Checking[];
  pieces: Piece[];
  holds: Hold[];
  scriptLog: LogEntry[];
}

export const checkingWorld = (): CheckingWorld => ({
  teachers: [],
  checkings: [],
  pieces: [],
  holds: [],
  scriptLog: [],
});

export const fillCheckingWorld = addDemoChecking;
