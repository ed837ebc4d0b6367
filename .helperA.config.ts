/*
 * Reuses the base Playwright settings for the journeys alone, with tracing off.
 */
import config from './playwright.config';
export default { ...config, testDir: '/work/main/journeys', globalSetup: undefined, outputDir: '/tmp/helperA/results', use: { ...config.use, trace: 'off' } };
