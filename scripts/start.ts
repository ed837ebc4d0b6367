import { build } from 'vite';
import { type Backend, startBackend } from '../backend/backend';
import { announce } from './announce';

// The service goes by the clock in Dhaka: an exam set for eight is announced for eight.
process.env.TZ = 'Asia/Dhaka';

/** Builds the client and serves it with its backend, on PORT or the next free one. */
await build({ logLevel: 'warn' });
const { url, world } = await start(Number(process.env.PORT ?? 8080));
announce(`${url}/`, world);

async function start(port: number): Promise<Backend> {
  try {
    return await startBackend({ port, clientDir: 'dist' });
  } catch (error) {
    if ((error as NodeJS.ErrnoException).code !== 'EADDRINUSE') throw error;
    return start(port + 1);
  }
}
