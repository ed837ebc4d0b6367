import { Empty } from '../kit/look/empty';
import { asText, type JsonMap } from '../util/parse';
import { categoryIcon } from '../widgets/document_categories';

/** Nothing is there yet; the text says so of the category, unless it is given. */
export function EmptyCategory({ category, text }: { category: JsonMap; text?: string }) {
  const Icon = categoryIcon(category.key);
  return (
    <Empty icon={<Icon size={40} />}>
      {text ?? `${asText(category.label)} — এখনো কিছু যোগ হয়নি`}
    </Empty>
  );
}
