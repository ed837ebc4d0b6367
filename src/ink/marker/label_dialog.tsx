/*
 * Asks for a mark or a note and answers through onDone. Typed text, a tapped number and a tapped
 * phrase all pass through readLabel, which gives either the words or an error that keeps the
 * dialog open. Deleting and cancelling go past that check. Meanwhile an observer reports where the
 * panel stands.
 */
import { useEffectEvent, useLayoutEffect, useRef, useState } from 'react';
import { Chip } from '../../kit/fields/chips';
import type { TextFieldHandle } from '../../kit/fields/field_handle';
import { TextField } from '../../kit/fields/text_field';
import { Dialog } from '../../kit/layers/dialog';
import { Button } from '../../kit/look/button';
import { Column, Row } from '../../kit/look/layout';
import { Text } from '../../kit/look/text';
import { useUnsaved } from '../../kit/page/unsaved';
import { bn } from '../../util/digits';
import { MARK, NOTE, PHRASES, readLabel, UNSAVED_NOTE, withHalf } from './label_words';

/**
 * The marks 0 to 10, offered as chips.
 */
const MARKS = Array.from({ length: 11 }, (_, mark) => mark);

/** Where a teacher writes a mark or a note; empty words take a label away that was there. */
export function LabelDialog(props: {
  isMark: boolean;
  initial?: string;
  /**
   * Called without words on cancelling, which is a different answer from the empty string of the
   * delete button.
   */
  onDone: (words?: string) => void;
  /** Hears where it stands, whenever a keyboard or another window moves it. */
  onPlace: (box: DOMRect) => void;
}) {
  const { isMark, initial = '', onDone } = props;
  const content = useRef<HTMLDivElement>(null);
  // Lets the effect below run only once and still call the newest onPlace, even when the parent
  // passes a new function at each render.
  const tellPlace = useEffectEvent(props.onPlace);
  useLayoutEffect(() => {
    // The content has to sit inside an element with the class k-panel, or this throws on mounting.
    const panel = content.current!.closest('.k-panel')!;
    // An observer also reports once when it starts to observe, so the first place is told without
    // a call of its own.
    const moves = new ResizeObserver(() => tellPlace(panel.getBoundingClientRect()));
    moves.observe(panel);
    // When the space around it shrinks, the panel can move and keep its size; watching the panel
    // alone would miss that.
    moves.observe(panel.parentElement!);
    return () => moves.disconnect();
  }, []);
  const [typed, setTyped] = useState(initial);
  const [error, setError] = useState<string>();
  const field = useRef<TextFieldHandle>(null);
  const about = isMark ? MARK : NOTE;
  // Only a note is guarded. Spaces typed around the old words do not count as a change, because
  // the text is trimmed before it is compared.
  useUnsaved(!isMark && typed.trim() !== initial, UNSAVED_NOTE);

  const done = (text: string) => {
    const label = readLabel(text, isMark);
    // The answer holds either words or an error, and the check for the key tells them apart.
    if ('words' in label) onDone(label.words);
    else setError(label.error);
  };
  const addHalf = () =>
    field.current?.edit(({ text }) => {
      // Starts from the text that the field hands over, and leaves the cursor behind the new text
      // so that typing goes on there.
      const next = withHalf(text);
      return { text: next, start: next.length, end: next.length };
    });

  return (
    <Dialog
      title={initial ? about.change : about.write}
      width={340}
      low
      quick
      actions={
        <>
          {initial && (
            <Button kind="text" color="error" data-key="ink-text-delete" onPress={() => onDone('')}>
              মুছুন
            </Button>
          )}
          <Button kind="text" color="muted" onPress={() => onDone()}>
            বাতিল
          </Button>
          <Button fit small data-key="ink-text-ok" onPress={() => done(typed)}>
            বসান
          </Button>
        </>
      }
    >
      <div ref={content}>
        <Column gap={10} data-key="ink-text-dialog">
          <TextField
            ref={field}
            value={typed}
            onChange={(text) => {
              // An error speaks of the text that was refused, so it goes as soon as that text
              // changes.
              setError(undefined);
              setTyped(text);
            }}
            hint={about.hint}
            error={error}
            lines={isMark ? [1, 2] : [1, 6]}
            limit={isMark ? 24 : 600}
            counter={false}
            inputMode={isMark ? 'decimal' : 'text'}
            enterKeyHint={isMark ? 'done' : 'enter'}
            onSubmit={isMark ? () => done(typed) : undefined}
            textStyle={{
              fontFamily: 'KhataHand, NotoSansBengali',
              fontSize: isMark ? 30 : 20,
              color: '#D81B27',
            }}
            autoFocus
            data-key="ink-text-field"
          />
          <Text size={12} color="muted">
            {about.offer}
          </Text>
          <Row gap={6} wrap>
            {isMark
              ? MARKS.map((mark) => (
                  <Chip key={mark} data-key={`ink-mark-${mark}`} onPress={() => done(bn(mark))}>
                    {bn(mark)}
                  </Chip>
                ))
              : PHRASES.map((phrase) => (
                  <Chip key={phrase} onPress={() => done(phrase)}>
                    {phrase}
                  </Chip>
                ))}
            {isMark && (
              <Chip data-key="ink-mark-half" onPress={addHalf}>
                +½
              </Chip>
            )}
          </Row>
        </Column>
      </div>
    </Dialog>
  );
}
