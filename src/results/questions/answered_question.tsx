import { Column } from '../../kit/look/layout';
import { RichLine } from '../../question_text/rich_text';
import { bn } from '../../util/digits';
import { asList, asMap, asText, type JsonMap } from '../../util/parse';
import { OptionRow } from './option_row';

/** A question that was answered, with what was chosen and what is right: the upper part of its card. */
export function AnsweredQuestion({ item }: { item: JsonMap }) {
  return (
    <>
      <RichLine
        text={`${bn(item.index)}) ${asText(item.stem)}`}
        size={15}
        weight={700}
        height={1.45}
      />
      <Column gap={4}>
        {asList(item.options).map((option, place) => (
          // biome-ignore lint/suspicious/noArrayIndexKey: options stay in their places
          <OptionRow key={place} option={asMap(option)} place={place} />
        ))}
      </Column>
    </>
  );
}
