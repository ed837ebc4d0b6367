/*
 * Draws groups of tools as buttons with a rule between groups, and lets each one rewrite the text
 * of the field behind the given ref. Pressing the mouse on the bar has its default prevented, so
 * focus stays in the field and its selection is still there when the click runs the tool.
 */
import './tool_bar.css';
import { Fragment, type RefObject } from 'react';
import type { TextFieldHandle } from '../../../kit/fields/field_handle';
import { Tip } from '../../../kit/look/tip';
import { useTip } from '../../../kit/look/use_tip';
import type { Tool } from './notation';

interface Props {
  /**
   * Each group is keyed by the label of its first tool, so those labels must differ between
   * groups.
   */
  groups: readonly (readonly Tool[])[];
  field: RefObject<TextFieldHandle | null>;
}

/** Buttons that write into a field, and leave the person in it. */
export function ToolBar({ groups, field }: Props) {
  const [tip, tipHandlers] = useTip();
  // Does nothing while no field is mounted. The edit comes first, then focus returns to the field,
  // which also serves buttons reached by keyboard.
  const use = ({ write }: Tool) => {
    field.current?.edit(write);
    field.current?.focus();
  };
  return (
    <div className="tool-bar">
      <div
        role="toolbar"
        aria-label="লেখার চিহ্ন"
        className="tool-bar-tools"
        onMouseDown={(event) => event.preventDefault()}
      >
        {groups.map((tools, at) => (
          <Fragment key={tools[0]?.label}>
            {at > 0 && <hr />}
            {tools.map((tool) => (
              <button
                key={tool.label}
                type="button"
                aria-label={tool.tip}
                data-look={tool.look}
                onClick={() => use(tool)}
                {...tipHandlers(tool.tip)}
              >
                {tool.label}
              </button>
            ))}
          </Fragment>
        ))}
      </div>
      {tip && <Tip of={tip} />}
    </div>
  );
}
