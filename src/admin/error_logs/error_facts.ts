import type { Color } from '../../kit/look/box';
import { asFlag, asList, asMap, asText, isMap, type JsonMap } from '../../util/parse';

interface Fact {
  text: string;
  color?: Color;
}

/** The circumstances in which an error came last. Older records tell only of the first time. */
const lastContext = (error: JsonMap): JsonMap =>
  asMap(isMap(error.last_context) ? error.last_context : error.context);

const linesOf = (value: unknown): string => asList(value).map(asText).join('\n');

/** The person's last steps, one a line. */
export const crumbsOf = (error: JsonMap): string => linesOf(lastContext(error).crumbs);

/** The stack trace of an error's first occurrence, one call a line. */
export const traceOf = (error: JsonMap): string => linesOf(asMap(error.context).trace);

/** All that is known of a failure besides its message; what isn't known is left out. */
export function factsOf(error: JsonMap): Fact[] {
  const last = lastContext(error);
  const [url, file, ip] = [asText(error.url), asText(error.file), asText(error.ip)];
  const [during, note] = [asText(last.while), asText(error.resolve_note)];
  const where = placeOf(last);
  const facts: (Fact | '' | false)[] = [
    url && { text: `${asText(error.method)} ${url}`.trim() },
    file && { text: `${file}:${asText(error.line)}` },
    { text: `শেষ: ${asText(error.last_seen_at)}` },
    isMap(error.user) && { text: `👤 ${asText(error.user.name)}` },
    ip && { text: `IP ${ip}` },
    asFlag(asMap(error.context).had_token) && {
      text: '⚠️ টোকেন পাঠিয়েও ব্যর্থ — কারও চালু সেশন মরেছে',
    },
    where && { text: where, color: 'green' },
    during && { text: during },
    note && { text: `📝 ${note}`, color: 'ink' },
  ];
  return facts.filter((fact) => typeof fact === 'object');
}

function placeOf(last: JsonMap): string {
  const [route, build, exam] = [asText(last.route), asText(last.build), asText(last.exam_event_id)];
  const inExam = `🔴 পরীক্ষা চলাকালীন${exam && ` (#${exam})`}`;
  return [
    route && `পর্দা: ${route}`,
    build && `বিল্ড: ${build}`,
    asText(last.platform),
    asFlag(last.in_exam) && inExam,
  ]
    .filter(Boolean)
    .join(' · ');
}
