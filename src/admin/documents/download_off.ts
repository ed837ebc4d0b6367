import { createLucideIcon } from 'lucide-react';

/** The download icon, crossed out as the others are. */
export const DownloadOff = createLucideIcon({
  name: 'download-off',
  size: 24,
  node: [
    ['path', { d: 'M12 15V3', key: 'line' }],
    ['path', { d: 'M21 15v4a2 2 0 0 1-2 2H5a2 2 0 0 1-2-2v-4', key: 'box' }],
    ['path', { d: 'm7 10 5 5 5-5', key: 'arrow' }],
    ['path', { d: 'm2 2 20 20', key: 'off' }],
  ],
});
