import { Api } from '../api/api';
import { asId, asText, type JsonMap } from '../util/parse';

/** Where a file or link of a course opens, outside the client. */
export function materialAddress(material: JsonMap, courseId: number): string {
  if (material.kind === 'link') return asText(material.url).trim();
  const path = asText(material.file_path);
  if (path) return Api.I.client.base + path;
  const id = asId(material.id);
  return id === null ? '' : Api.I.courseMaterialUrl(courseId, id);
}
