import { once } from 'node:events';
import type { Server } from 'node:http';
import type { AddressInfo } from 'node:net';
import { createAdaptorServer } from '@hono/node-server';
import { Hono } from 'hono';
import { api } from './api';
import { clientFiles } from './client_files';
import { Faults } from './faults';
import { makeWorld, type World } from './world';

export interface Backend {
  url: string;
  world: World;
  faults: Faults;
  stop(): Promise<void>;
}

/**
 * Serves one world under /api, and the client under /app/ when told where it was built. Only this
 * machine can reach it. Port 0 takes any free one.
 */
export async function startBackend({
  port = 0,
  world = makeWorld(),
  clientDir,
}: {
  port?: number;
  world?: World;
  clientDir?: string;
} = {}): Promise<Backend> {
  const faults = new Faults();
  const app = new Hono();
  app.route('/api', api(world, faults));
  if (clientDir) app.route('/', clientFiles(clientDir));
  const server = createAdaptorServer({ fetch: app.fetch }) as Server;
  // Browsers send a request again when a connection that has served before breaks; a cut would heal.
  server.maxRequestsPerSocket = 1;
  server.listen(port, '127.0.0.1');
  await once(server, 'listening');
  return {
    url: `http://127.0.0.1:${(server.address() as AddressInfo).port}`,
    world,
    faults,
    stop: async () => {
      const closed = once(server, 'close');
      server.close();
      server.closeAllConnections();
      await closed;
    },
  };
}
