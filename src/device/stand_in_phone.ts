/** What a plug-in's native side answers to each of its methods. */
type Methods = Record<string, (options: Record<string, string>) => unknown>;

export interface Phone {
  /** What the client asked of the phone, each call with its options. */
  asked: [call: string, options: object][];
  /** Makes an event, as the phone would. It waits until somebody listens. */
  tell(event: string, data?: object): void;
}

/**
 * For tests: the native side of the Android app, met through its bridge. It is put into a page as
 * text, so it names nothing outside itself. What it keeps is in `kept`, so that a page can be
 * loaded again.
 */
export function standInPhone(
  kept: Record<string, string>,
  changed: Record<string, Methods> = {},
): Phone {
  const secret = (key: string) => `keystore:${key}`;
  const plugins: Record<string, Methods> = {
    App: {
      getInfo: () => ({ version: '1.2.3', build: '45' }),
      getLaunchUrl: () => undefined,
      minimizeApp: () => undefined,
      toggleBackButtonHandler: () => undefined,
    },
    Awake: { keep: () => undefined },
    Clipboard: { write: () => undefined },
    ExamGuard: { start: () => undefined, stop: () => undefined },
    KeptFiles: {
      find: () => ({}),
      download: () => ({ path: '/kept' }),
      cancel: () => undefined,
      remove: () => undefined,
    },
    PhotoPicker: {
      take: () => ({ photos: [] }),
      choose: () => ({ photos: [] }),
      waiting: ({ owner }) => ({
        photos: Object.keys(kept).filter((path) => path.startsWith(`/photos/${owner}/`)),
      }),
      drop: ({ photo }) => {
        delete kept[photo!];
      },
    },
    Preferences: {
      keys: () => ({
        keys: Object.keys(kept).flatMap((key) => /^preference:(.*)/s.exec(key)?.[1] ?? []),
      }),
      get: ({ key }) => ({ value: kept[`preference:${key}`] ?? null }),
      set: ({ key, value }) => {
        kept[`preference:${key}`] = value!;
      },
      remove: ({ key }) => {
        delete kept[`preference:${key}`];
      },
    },
    SaveDialog: { add: () => undefined, save: () => ({ saved: true }) },
    SecureStorage: {
      internalGetItem: ({ prefixedKey }) => ({ data: kept[secret(prefixedKey!)] ?? null }),
      internalSetItem: ({ prefixedKey, data }) => {
        kept[secret(prefixedKey!)] = data!;
      },
      internalRemoveItem: ({ prefixedKey }) => {
        delete kept[secret(prefixedKey!)];
        return { success: true };
      },
    },
    SystemBars: { colour: () => undefined },
  };
  for (const name in changed) Object.assign(plugins[name]!, changed[name]);

  const listeners: { event: string; hear: (data: unknown) => void }[] = [];
  const unheard: { event: string; data: object }[] = [];
  const phone: Phone = {
    asked: [],
    tell: (event, data = {}) => {
      const hearing = listeners.filter((listener) => listener.event === event);
      for (const { hear } of hearing) hear(data);
      if (hearing.length === 0) unheard.push({ event, data });
    },
  };
  const bridge = {
    PluginHeaders: Object.entries(plugins).map(([name, methods]) => ({
      name,
      methods: [
        { name: 'addListener' },
        { name: 'removeListener' },
        ...Object.keys(methods).map((method) => ({ name: method, rtype: 'promise' })),
      ],
    })),
    nativeCallback: (
      plugin: string,
      method: string,
      { eventName }: { eventName: string },
      hear: (data: unknown) => void,
    ) => {
      if (method === 'addListener') {
        const event = `${plugin}.${eventName}`;
        listeners.push({ event, hear });
        const waited = unheard.filter((told) => told.event === event);
        for (const told of waited) hear(unheard.splice(unheard.indexOf(told), 1)[0]!.data);
      }
      return String(listeners.length);
    },
    // Answers come later, in the order of the calls, and as text: an empty one is undefined.
    nativePromise: async (plugin: string, method: string, options: Record<string, string> = {}) => {
      phone.asked.push([`${plugin}.${method}`, options]);
      await new Promise((resolve) => setTimeout(resolve));
      const data = await plugins[plugin]![method]!(JSON.parse(JSON.stringify(options)));
      return JSON.parse(JSON.stringify({ data })).data;
    },
  };
  const outsideLinks = {
    open: (address: string) => {
      phone.asked.push(['outsideLinks.open', { address }]);
      return !address.startsWith('tg:');
    },
  };
  const global = globalThis as { Capacitor?: object };
  // The packages hold on to the first bridge that they met.
  const Capacitor = Object.assign(global.Capacitor ?? {}, bridge);
  return Object.assign(global, { androidBridge: {}, Capacitor, outsideLinks, phone }).phone;
}
