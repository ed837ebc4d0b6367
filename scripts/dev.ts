import { createServer } from 'vite';
import { startBackend } from '../backend/backend';
import { announce } from './announce';

// The service goes by the clock in Dhaka: an exam set for eight is announced for eight.
process.env.TZ = 'Asia/Dhaka';

/** The client as it is being written. `tsx watch` starts this anew when the backend changes. */
const backend = await startBackend();
const client = await createServer({
  logLevel: 'warn',
  server: {
    host: '127.0.0.1',
    port: Number(process.env.PORT ?? 8080),
    proxy: { '/api': backend.url },
  },
});
await client.listen();
announce(client.resolvedUrls?.local[0] ?? '', backend.world);
