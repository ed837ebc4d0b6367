// Installs what package-lock.json names and node_modules lacks. It runs before anything is
// installed, so it is plain JavaScript without dependencies.
import { execFileSync } from 'node:child_process';
import { readFileSync } from 'node:fs';

const lockedIn = (file) => {
  try {
    return JSON.parse(readFileSync(new URL(`../${file}`, import.meta.url), 'utf8')).packages;
  } catch {
    return {};
  }
};

const installed = lockedIn('node_modules/.package-lock.json');
const missing = Object.entries(lockedIn('package-lock.json')).filter(
  // An optional package may be one for another system.
  ([path, { version, optional }]) => path && !optional && installed[path]?.version !== version,
);

if (missing.length > 0) {
  console.log('Installing packages …');
  execFileSync('npm', ['ci', '--include=dev', '--no-audit', '--no-fund', '--loglevel=error'], {
    cwd: new URL('..', import.meta.url),
    shell: process.platform === 'win32',
    stdio: ['ignore', 'ignore', 'inherit'],
  });
}
