/*
 * Turns what `choicesFor` allows for one script into the control at the end of its row. Each
 * allowed action becomes a menu entry whose value is a function, and choosing the entry runs that
 * function, which hands the page's `on` and the row to `script_actions`. A script with nothing to
 * choose gets no control.
 */
import { ArrowLeftRight, EllipsisVertical, Redo2, Undo2 } from 'lucide-react';
import { MenuButton, type MenuEntry } from '../../../kit/layers/menu';
import { IconButton } from '../../../kit/look/button';
import { asText, type RecordMap } from '../../../util/parse';
import {
  cancelRecheck,
  movePart,
  moveScript,
  type ScriptsPage,
  sendToRecheck,
} from './script_actions';
import { choicesFor } from './script_choices';

interface Props {
  on: ScriptsPage;
  row: RecordMap;
}

/** What can be done with a script: one icon where it can only go to another teacher, else a menu. */
export function ScriptMenu({ on, row }: Props) {
  const { canRecheck, canCancel, movable, canMove } = choicesFor(on.list, row);
  const move = () => moveScript(on, row);
  const entries: MenuEntry<() => Promise<void>>[] = [
    ...(canRecheck
      ? [
          {
            value: () => sendToRecheck(on, row),
            label: '২য় পরীক্ষকের কাছে পাঠান',
            icon: <Redo2 size={20} />,
          },
        ]
      : []),
    ...(canCancel
      ? [
          {
            value: () => cancelRecheck(on, row),
            label: '২য় পরীক্ষা বাতিল',
            icon: <Undo2 size={20} />,
          },
        ]
      : []),
    ...movable.map((part) => ({
      value: () => movePart(on, row, part),
      label: `${asText(part.label)} অন্য শিক্ষককে`,
      icon: <ArrowLeftRight size={20} />,
    })),
  ];
  // Moving the whole script is added only after this test, so a script that can only be moved gets
  // the one-press icon. Where `canMove` is false too, the result is `false`, which React draws as
  // nothing.
  if (entries.length === 0) {
    return (
      canMove && (
        <IconButton icon={<ArrowLeftRight size={20} />} label="অন্য শিক্ষককে দিন" onPress={move} />
      )
    );
  }
  // Never stands beside the entries for parts: `canMove` needs `isInParts` to be false, `movable`
  // needs it to be true.
  if (canMove) {
    entries.push({ value: move, label: 'অন্য শিক্ষককে দিন', icon: <ArrowLeftRight size={20} /> });
  }
  return (
    <MenuButton
      icon={<EllipsisVertical size={20} />}
      label="আরও"
      entries={entries}
      onChoose={(act) => act()}
      data-key={`script-actions-${row.id}`}
    />
  );
}
