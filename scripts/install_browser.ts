/*
 * Looks for Chromium, installs it through apt where that is possible, and ends with code 1 if
 * fullBrowser still finds none.
 */
import { execFileSync } from 'node:child_process';
import { readFileSync } from 'node:fs';
import { fullBrowser, onPath } from './browser';

/** Journeys and bench need Chromium. On Debian as root it is installed, elsewhere asked for. */
const PACKAGES = ['chromium', 'chromium-headless-shell'];

/**
 * A set CHROMIUM skips the installing, but not the last check below.
 */
const isComplete = process.env.CHROMIUM || PACKAGES.every((name) => onPath(name));
// Windows has no getuid; the `?.` then gives undefined, which is not 0, so nothing is installed
// there.
if (!isComplete && process.getuid?.() === 0 && isDebian()) {
  console.log('Installing Chromium …');
  const apt = (...words: string[]) =>
    execFileSync('apt-get', ['-qq', ...words], {
      env: { ...process.env, DEBIAN_FRONTEND: 'noninteractive' },
      stdio: ['ignore', 'ignore', 'inherit'],
    });
  apt('update');
  apt('install', '--yes', '--no-install-recommends', ...PACKAGES);
}

if (!fullBrowser()) {
  console.error(
    'The journeys need Chromium. Install it with your system, or name one with CHROMIUM:\n' +
      '  CHROMIUM=/path/to/chromium npm test',
  );
  process.exit(1);
}

function isDebian(): boolean {
  try {
    return /^ID=debian$/m.test(readFileSync('/etc/os-release', 'utf8'));
  } catch {
    return false;
  }
}
