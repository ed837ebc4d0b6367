import { createRequire } from 'node:module';
import { fileURLToPath } from 'node:url';
import { build, type Plugin, type Rolldown } from 'vite';

/** What only a device has, by the module that stands for it: each phone brings its own. */
const OF_THE_PHONE: Record<string, readonly string[]> = {
  'src/api/browser_transport.ts': ['browserTransport'],
  'src/device/camera.ts': ['camera'],
  'src/device/lasting_texts.ts': ['lastingTexts'],
  'src/device/life_cycle.ts': ['isShown', 'onHidden', 'onVisible'],
  'src/device/preferences.ts': ['preferences'],
  'src/device/same_picture.ts': ['isSamePicture'],
  'src/device/waiting_photos.ts': ['waitingPhotos'],
};

const onThePhone: Plugin = {
  name: 'on-the-phone',
  enforce: 'pre',
  load(id) {
    if (id.endsWith('.css')) return '';
    const names = Object.entries(OF_THE_PHONE).find(([file]) => id.endsWith(file))?.[1];
    return names && `export const { ${names.join(', ')} } = phone;`;
  },
  // Nobody opens another page here.
  resolveDynamicImport: () => false,
};

type Start = (require: NodeJS.Require, exports: object, phone: object) => void;

/**
 * The modules that this one of the client gives on, as a function that starts them. Each call makes a
 * client that knows nothing of the others, in no time: a round may end many.
 */
export async function clientScript<Client>(entry: URL): Promise<(phone: object) => Client> {
  const built = await build({
    configFile: false,
    logLevel: 'error',
    plugins: [onThePhone],
    define: { __APP_VERSION__: '"1"' },
    build: {
      ssr: fileURLToPath(entry),
      write: false,
      minify: false,
      rolldownOptions: { output: { format: 'cjs' } },
    },
  });
  const [{ code }] = (built as Rolldown.RolldownOutput).output;
  const start = new Function('require', 'exports', 'phone', code) as Start;
  const require = createRequire(import.meta.url);
  return (phone) => {
    const exports = {};
    start(require, exports, phone);
    return exports as Client;
  };
}
