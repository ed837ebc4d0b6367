import type { Plugin } from 'vite';

const FACES = [
  { weight: '100 500', file: 'noto-sans-bengali-bengali-400-normal' },
  { weight: '600 900', file: 'noto-sans-bengali-bengali-600-normal' },
];

/** `place` gives the address of a font's file. */
const styles = (place: (file: string) => string) =>
  FACES.map(
    ({ weight, file }) =>
      `@font-face{font-family:NotoSansBengali;font-weight:${weight};src:url("${place(file)}") format("woff2")}`,
  ).join('\n');

/** Pages beside the client, such as the teachers' rules, are read in the client's own font. */
export const guideFonts: Plugin = {
  name: 'guide-fonts',
  generateBundle(_, bundle) {
    const built = (file: string) =>
      Object.keys(bundle).find((name) => name.includes(`/${file}-`) && name.endsWith('.woff2'));
    // The page that shows the kit, and others without such text, bring no fonts.
    if (!FACES.every(({ file }) => built(file))) return;
    const source = styles((file) => `../${built(file)}`);
    this.emitFile({ type: 'asset', fileName: 'guide/fonts.css', source });
  },
  configureServer({ middlewares, config }) {
    const files = `${config.base}node_modules/@fontsource/noto-sans-bengali/files/`;
    middlewares.use(`${config.base}guide/fonts.css`, (_, reply) => {
      reply.setHeader('Content-Type', 'text/css');
      reply.end(styles((file) => `${files}${file}.woff2`));
    });
  },
};
