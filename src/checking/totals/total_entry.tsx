import type { Ref } from 'react';
import { keysToPage } from '../../ink/marker/keys_to_page';
import type { TextFieldHandle } from '../../kit/fields/field_handle';
import { TextField } from '../../kit/fields/text_field';
import { useValue } from '../../kit/look/use_value';
import { asText } from '../../util/parse';
import { markText } from '../../widgets/scripts/mark_text';
import type { ScriptTotal } from './script_total';

const LOOK = { fontSize: 19, fontWeight: 700, textAlign: 'center' } as const;

/** Holds the sum of the labels on the pages, or what the teacher typed. Escape goes back to the page. */
export function TotalEntry(props: {
  total: ScriptTotal;
  onSubmit: () => unknown;
  ref: Ref<TextFieldHandle>;
}) {
  const { total, onSubmit, ref } = props;
  const { text, isSum } = useValue(total.state);
  const leave = (event: React.KeyboardEvent<HTMLElement>) => {
    if (event.key === 'Escape') keysToPage(event.currentTarget.closest('.total-view')!);
  };
  return (
    // biome-ignore lint/a11y/noStaticElementInteractions: the field in it hears the keys
    <div className="total-entry" data-sum={isSum || undefined} onKeyDown={leave}>
      <TextField
        ref={ref}
        small
        label={total.part ? asText(total.part.label) || 'অংশ' : 'মোট নম্বর'}
        value={text}
        onChange={total.type}
        onSubmit={onSubmit}
        inputMode="decimal"
        enterKeyHint="done"
        trailing={`/${markText(total.most)}`}
        textStyle={LOOK}
        selectAll
        data-key="total-field"
      />
    </div>
  );
}
