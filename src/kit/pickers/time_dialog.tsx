/*
 * Lets a person set a time of day by typing it or by tapping figures. The two texts are the only
 * state: the numbers, the label, the pressed figures and the action for done are worked out from
 * them at each drawing. A tap writes its figure into the same text that typing changes, so both
 * ways go through one check. Done hands the time to `onPick`, and cancelling calls it with
 * nothing.
 */
import { clockLabel, type TimeOfDay, twoDigits } from '../../util/dates';
import './time_dialog.css';
import { useState } from 'react';
import { ascii, bn } from '../../util/digits';
import { TextField } from '../fields/text_field';
import { Text } from '../look/text';
import { PickerFrame } from './picker_frame';

const HOURS = Array.from({ length: 24 }, (_, hour) => hour);
/**
 * The steps 0 to 11 times five give 0, 5, 10 and so on up to 55.
 */
const MINUTES = Array.from({ length: 12 }, (_, step) => step * 5);

/**
 * The form in which both fields and buttons show a figure; `read` turns it back into a number.
 */
const written = (number: number) => bn(twoDigits(number));

/** The number, or nothing when it is none that the clock knows. */
const read = (text: string, most: number): number | undefined => {
  // `\d` matches only 0 to 9, so other digits have to be turned into these before the test.
  const digits = ascii(text);
  // The pattern also refuses an empty text, which `Number` would turn into 0. With `most` at 23,
  // "07" gives 7 and "24" gives undefined.
  return /^\d+$/.test(digits) && Number(digits) <= most ? Number(digits) : undefined;
};

/** An hour and a minute, each one tap or typed; the minutes between the fives are typed. */
export function TimeDialog(props: {
  start: TimeOfDay;
  help?: string;
  onPick: (time?: TimeOfDay) => void;
}) {
  // Read from `start` at the first drawing only; a later `start` does not overwrite what was
  // typed.
  const [hours, setHours] = useState(() => written(props.start.hour));
  const [minutes, setMinutes] = useState(() => written(props.start.minute));
  const hour = read(hours, 23);
  const minute = read(minutes, 59);
  // Compared with undefined, because 0 is a proper hour and a proper minute.
  const time = hour === undefined || minute === undefined ? undefined : { hour, minute };
  // Undefined while either field is wrong, which leaves both the frame and the Enter key without
  // an action.
  const done = time && (() => props.onPick(time));
  return (
    <PickerFrame help={props.help ?? 'সময় বাছুন'} onCancel={() => props.onPick()} onDone={done}>
      <div className="k-clock">
        <div className="k-clock-face">
          <Figure
            label="ঘণ্টা"
            text={hours}
            onChange={setHours}
            wrong={hour === undefined}
            onEnter={done}
          />
          <span>:</span>
          <Figure
            label="মিনিট"
            text={minutes}
            onChange={setMinutes}
            wrong={minute === undefined}
            onEnter={done}
          />
        </div>
        <Text align="center" color="muted" size={13}>
          {time ? clockLabel(time) : '…'}
        </Text>
        <Figures label="ঘণ্টা" all={HOURS} chosen={hour} onPick={(next) => setHours(written(next))} />
        <Figures
          label="মিনিট"
          all={MINUTES}
          chosen={minute}
          onPick={(next) => setMinutes(written(next))}
        />
      </div>
    </PickerFrame>
  );
}

function Figure(props: {
  label: string;
  text: string;
  onChange: (text: string) => void;
  wrong: boolean;
  onEnter: (() => void) | undefined;
}) {
  return (
    <TextField
      aria-label={props.label}
      value={props.text}
      onChange={props.onChange}
      error={props.wrong}
      inputMode="numeric"
      limit={2}
      counter={false}
      selectAll
      onSubmit={props.onEnter}
      enterKeyHint="done"
      textStyle={{ paddingInline: 0, fontSize: 28, fontWeight: 600, textAlign: 'center' }}
    />
  );
}

/** Figures to tap. Who uses the keyboard types them in the fields above, so Tab passes these by. */
function Figures(props: {
  label: string;
  all: readonly number[];
  /**
   * A typed 7 is none of the fives, so no minute button is then pressed.
   */
  chosen: number | undefined;
  onPick: (figure: number) => void;
}) {
  return (
    // biome-ignore lint/a11y/useSemanticElements: a fieldset lays its content out in its own way
    <div role="group" aria-label={props.label} className="k-figures">
      <small>{props.label}</small>
      {props.all.map((figure) => (
        <button
          key={figure}
          type="button"
          tabIndex={-1}
          aria-pressed={figure === props.chosen}
          onClick={() => props.onPick(figure)}
        >
          {written(figure)}
        </button>
      ))}
    </div>
  );
}
