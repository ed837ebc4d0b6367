const SIGNS: Record<string, string> = {
  times: '×',
  circ: '°',
  pi: 'π',
  theta: 'θ',
  dots: '…',
  left: '',
  right: '',
};

/** The bank's text without its markup: the tutor's answers are shown as they are. */
export const plainWords = (text: string): string =>
  text.replaceAll('**', '').replace(/\$([^$]*)\$/g, (_, formula: string) =>
    formula
      .replace(/(?<=\d)\\frac/g, ' \\frac')
      .replace(/\\frac\{([^{}]*)\}\{([^{}]*)\}/g, '$1/$2')
      .replace(/\\sqrt\{([^{}]*)\}/g, '√$1')
      .replace(/\^\\circ|\^\{\\circ\}/g, '°')
      .replace(/\^2/g, '²')
      .replace(/\^3/g, '³')
      .replace(/\\([a-z]+)/g, (_, name: string) => SIGNS[name] ?? name)
      .replace(/[{}\\]/g, '')
      .trim(),
  );
