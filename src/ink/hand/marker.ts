import { Value } from '../../util/value';
import { InkPrefs } from '../ink_settings';
import type { InkStroke } from '../model/ink_stroke';
import type { InkTool } from '../model/ink_tool';
import type { InkedPage } from '../model/inked_page';
import { type PageInk, pageAspect } from '../model/page_ink';
import { ensureHandFont } from '../picture/hand_font';
import { changesBetween, type InkChanges, withChanges } from '../saving/ink_changes';
import { MarkerSaver } from '../saving/marker_saver';
import type { InkRequests } from '../saving/page_outbox';
import { type Cover, PageView } from './page_view';
import { clamp, type Point, toPicture } from './placement';
import { firstStep, redone, remember, type Steps, throughout, undone } from './undo_steps';

/** What a marker asks the teacher. A dialog that was dismissed answers nothing. */
export interface MarkerDialogs {
  /** The words of a label; empty ones take it away. */
  label(about: {
    isMark: boolean;
    initial?: string;
    /** Hears where on the screen the question stands, which may cover the place that it is about. */
    onCover: (part: Cover) => void;
  }): Promise<string | undefined>;
  clear(othersStay: boolean): Promise<boolean>;
}

/** What the screen around a marker says of the page in it. */
export interface MarkerHost extends InkRequests {
  page: InkedPage;
  /** A teacher marks it; otherwise it is only read. */
  canDraw: boolean;
  /** The teacher: others' ink stays as it is. Without one, all ink is one's own. */
  meId?: number | null;
  /** Opens with the pen in the hand. */
  startDrawing: boolean;
  /** The page is only read for a while, whatever the tool. */
  isResting?: boolean;
  /** Asks for the page that is `step` places further on; answers whether there is one. */
  onGo: (step: number) => boolean;
}

/** How far each page has been turned, in quarters, for as long as the client runs. */
const turnsByPage = new Map<unknown, number>();

const MESSAGE_TIME = 1100;
const HINT_TIME = 8000;
/** How often a device shows the hint for the first use. */
const HINTS = 3;

/** One page under a teacher's hand: what is shown of it, its ink, and the tool that is held. */
export class Marker {
  readonly view = new PageView();
  /** The page shown. It changes in one step with its ink. */
  readonly page: Value<InkedPage>;
  readonly steps: Value<Steps>;
  readonly turns: Value<number>;
  readonly tool: Value<InkTool>;
  /** The stroke under way, anew at each of its points; only its own canvas listens. */
  readonly live = new Value<{ readonly stroke: InkStroke } | null>(null);
  /** Where a mouse or a stylus hovers. */
  readonly hover = new Value<Point | null>(null);
  /** The space bar is held: the mouse moves the page, whatever the tool. */
  readonly grabbing = new Value(false);
  readonly message = new Value<string | null>(null);
  readonly hint = new Value(false);
  /** Ends what pointers are in the middle of, when the page or the tool changes under them. */
  letGo: (of: 'page' | 'tool') => void = () => {};
  /** Scrolls the page, and past its end to the next one. */
  scroll: (by: Point) => void = () => {};

  /** Where its room begins on the screen. */
  corner: () => Point = () => ({ x: 0, y: 0 });

  host: MarkerHost;
  readonly saver = new MarkerSaver(
    () => this.host,
    (others) => this.#follow(others),
  );
  readonly #questions: MarkerDialogs;
  #shown = false;
  #step = 0;
  #messageTimer: ReturnType<typeof setTimeout> | undefined;
  #hintTimer: ReturnType<typeof setTimeout> | undefined;

  constructor(host: MarkerHost, questions: MarkerDialogs) {
    InkPrefs.load();
    this.host = host;
    this.#questions = questions;
    this.page = new Value(host.page);
    this.steps = new Value(firstStep({ strokes: [], texts: [] }));
    this.turns = new Value(turnsByPage.get(host.page.id) ?? 0);
    this.tool = new Value<InkTool>(host.canDraw && host.startDrawing ? InkPrefs.now.tool : 'hand');
  }

  get ink(): PageInk {
    return this.steps.now.ink;
  }

  get canChange(): boolean {
    const isThere = this.saver.status.now !== 'gone';
    return this.host.canDraw && !this.host.isResting && isThere;
  }

  get isDrawing(): boolean {
    return this.canChange && this.tool.now !== 'hand';
  }

  /** The marker is on the screen, until the returned function is called. */
  start(): () => void {
    this.#shown = true;
    this.#open();
    this.#layPage();
    if (this.host.canDraw) void ensureHandFont();
    const { hints } = InkPrefs.now;
    if (this.host.canDraw && hints < HINTS) {
      InkPrefs.change({ hints: hints + 1 });
      this.hint.now = true;
      this.#hintTimer = setTimeout(this.dismissHint, HINT_TIME);
    }
    return () => {
      this.letGo('page');
      this.#shown = false;
      this.saver.close();
      this.view.dispose();
      clearTimeout(this.#messageTimer);
      clearTimeout(this.#hintTimer);
    };
  }

  /** The screen around the marker was drawn anew, perhaps with another page. */
  take(host: MarkerHost): void {
    const old = this.host.page;
    if (host.isResting && !this.host.isResting) this.letGo('tool');
    this.host = host;
    if (host.page.id === old.id) {
      if (host.page === old) return;
      // The page was loaded anew: the new one gets its ink from now on, and may have more.
      this.page.now = host.page;
      this.#follow(changesBetween(this.ink, this.saver.open(host.page)));
      return;
    }
    const step = this.#step;
    this.#step = 0;
    this.letGo('page');
    this.page.now = host.page;
    this.#open();
    this.turns.now = turnsByPage.get(host.page.id) ?? 0;
    if (this.tool.now === 'eraser') this.tool.now = InkPrefs.now.tool;
    this.#layPage(step < 0);
    this.view.slideHome(step * 0.3 * (this.view.height ?? 500));
  }

  /** Shows the page's ink, also what had not been saved when the page was left. */
  #open(): void {
    this.steps.now = firstStep(this.saver.open(this.page.now));
  }

  /** Somebody else has drawn here meanwhile. */
  #follow(others: InkChanges): void {
    if (others.size === 0) return;
    this.steps.now = throughout(this.steps.now, (ink) => withChanges(ink, others));
  }

  #layPage(bottom = false): void {
    this.view.lay(pageAspect(this.page.now), this.turns.now, bottom);
  }

  /** Asks the screen around it for another page; at the first and the last one it says so. */
  readonly turnPage = (step: 1 | -1): boolean => {
    this.#step = step;
    if (this.host.onGo(step)) return true;
    this.#step = 0;
    this.say(step < 1 ? 'এটাই প্রথম পাতা' : 'এটাই শেষ পাতা');
    return false;
  };

  readonly rotate = (): void => {
    this.turns.now = (this.turns.now + 1) % 4;
    turnsByPage.set(this.page.now.id, this.turns.now);
    this.#layPage();
  };

  readonly say = (message: string): void => {
    clearTimeout(this.#messageTimer);
    this.message.now = message;
    this.#messageTimer = setTimeout(() => {
      this.message.now = null;
    }, MESSAGE_TIME);
  };

  readonly dismissHint = (): void => {
    clearTimeout(this.#hintTimer);
    this.hint.now = false;
  };

  /** Where a place in the room lies on the page, kept on it; none when it is clearly beside it. */
  toPage(at: Point, beside = false): Point | null {
    const { sheet, place } = this.view;
    if (!sheet) return null;
    const { slide } = place.now;
    const { x, y } = toPicture(sheet, place.now, { x: at.x, y: at.y - slide });
    const far = (part: number) => part < -0.02 || part > 1.02;
    if (!beside && (far(x) || far(y))) return null;
    return { x: clamp(x, 0, 1), y: clamp(y, 0, 1) };
  }

  /** Ink of another teacher stays as it is. */
  readonly isLocked = ({ author }: { author: number | null }): boolean => {
    const { meId = null } = this.host;
    return author !== null && meId !== null && author !== meId;
  };

  get hasMine(): boolean {
    const { strokes, texts } = this.ink;
    return !strokes.every(this.isLocked) || !texts.every(this.isLocked);
  }

  /** From here on a change can be taken back. */
  remember(): void {
    this.steps.now = remember(this.steps.now);
  }

  /** Shows other ink, which `keep` then hands to saving. */
  show(changes: Partial<PageInk>): void {
    this.steps.now = { ...this.steps.now, ink: { ...this.ink, ...changes } };
  }

  /** What is shown is what counts from now on. */
  keep(): void {
    this.saver.change(this.ink);
  }

  /** One change, with its step back. */
  draw(changes: Partial<PageInk>): void {
    this.remember();
    this.show(changes);
    this.keep();
  }

  readonly undo = (): void => this.#go(undone(this.steps.now));

  readonly redo = (): void => this.#go(redone(this.steps.now));

  #go(steps: Steps): void {
    if (steps === this.steps.now || !this.canChange) return;
    this.steps.now = steps;
    this.keep();
  }

  /** Answers, after a question, whether it is still about the page that is shown. */
  #mark(): () => boolean {
    const { id } = this.page.now;
    return () => this.#shown && this.canChange && this.page.now.id === id;
  }

  /** Asks for the words of a label. None when meanwhile another page has taken this one's place. */
  async askLabel(
    at: Point,
    about: { isMark: boolean; initial?: string },
  ): Promise<string | undefined> {
    const isSame = this.#mark();
    const onCover = ({ left, top, right }: Cover) => {
      const { x, y } = this.corner();
      if (isSame()) this.view.makeWay(at, { left: left - x, top: top - y, right: right - x });
    };
    const words = await this.#questions.label({ ...about, onCover });
    this.view.comeBack();
    return isSame() ? words : undefined;
  }

  /** Takes away all that is one's own on this page. */
  readonly clear = async (): Promise<void> => {
    const isSame = this.#mark();
    if (!this.hasMine || !this.canChange) return;
    const { strokes, texts } = this.ink;
    const othersStay = strokes.some(this.isLocked) || texts.some(this.isLocked);
    if (!(await this.#questions.clear(othersStay)) || !isSame()) return;
    const now = this.ink;
    this.draw({
      strokes: now.strokes.filter(this.isLocked),
      texts: now.texts.filter(this.isLocked),
    });
  };
}
