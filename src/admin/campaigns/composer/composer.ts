import { CampaignsDeskApi, type NewCampaign } from '../../../api/desks/campaigns_calls';
import { readable } from '../../../api/desks/document_upload';
import { type Asked, askedNow, isOutOfDate } from '../../../kit/page/again';
import { errorMessage, Refusal } from '../../../util/failure';
import { asText, type JsonMap, type RecordMap } from '../../../util/parse';
import { isSameThing } from '../../../util/same';
import { type Finding, unheardOr } from '../../../util/sure_request';
import { Value } from '../../../util/value';
import { audienceOf, type Choices, NO_CHOICES } from './choices';
import { mayMeet, sureStart } from './sure_start';

export type Channel = NewCampaign['channel'];

interface State {
  choices: Choices;
  name: string;
  channel: Channel;
  /** What the backend said, of which choices, and when it was asked. */
  preview: { of: Choices; reply: JsonMap; asked: Asked } | null;
  /** Why the last check, file or start has failed. */
  error: string;
  /** What is on its way; none of them waits for the others. */
  running: readonly ('check' | 'file' | 'start')[];
  /** Nobody would miss these: nothing has been chosen yet, or a campaign has taken them. */
  kept: { choices: Choices; name: string };
}

/** A start of which nobody heard at once, and what the list has told of it since. */
interface Missed {
  sent: NewCampaign;
  at: Date;
  found: Finding<RecordMap>;
}

/** One that went out with the same words, and of which nobody had heard. */
export interface Earlier {
  at: Date;
  /** None where nobody can tell whether it is there. */
  id: number | null;
  /** It is the very start that is tried again now, and it has worked. */
  isThis: boolean;
}

/**
 * A campaign before it is one: written, checked and started. A preview counts for the very choices that it
 * was asked with, and only those are sent.
 */
export class Composer {
  readonly state = new Value<State>({
    choices: NO_CHOICES,
    name: '',
    channel: 'wa_sms',
    preview: null,
    error: '',
    running: [],
    kept: { choices: NO_CHOICES, name: '' },
  });
  /** What was to be started last. */
  #last: State['kept'] | null = null;
  readonly #missed: Missed[] = [];

  constructor(
    private readonly calls = CampaignsDeskApi,
    readonly starting = unheardOr('campaign', () => sureStart(calls)),
  ) {
    this.#miss();
  }

  /** The preview is over with any change, also with one that puts back what stood there. */
  readonly choose = (choices: Partial<Choices>): void =>
    this.#set({ choices: { ...this.state.now.choices, ...choices } });

  readonly rename = (name: string): void => this.#set({ name });

  readonly go = (channel: Channel): void => this.#set({ channel });

  /** Asks how many people it reaches, and what that costs. */
  readonly check = async (): Promise<void> => {
    const { choices } = this.state.now;
    await this.#run('check', async () => {
      const audience = audienceOf(choices);
      if (!audience.message) throw new Refusal('আগে বার্তাটা লিখুন।');
      if (audience.sources.length === 0) {
        throw new Refusal('কাকে পাঠাবেন সেটা বাছুন — দল, ফাইল বা পেস্ট করা নম্বর।');
      }
      const asked = askedNow();
      const reply = await this.calls.adminSmsCampaignPreview(audience);
      if (this.state.now.choices === choices) this.#set({ preview: { of: choices, reply, asked } });
    });
  };

  /** Asks again by itself for a preview that stands there: the same choices may reach other people now. */
  readonly checkAgain = async (): Promise<void> => {
    const { preview, choices } = this.state.now;
    if (preview?.of !== choices) return;
    const asked = askedNow();
    let next: Partial<State> = {};
    try {
      const reply = await this.calls.adminSmsCampaignPreview(audienceOf(choices));
      const isSame = isSameThing(reply, preview.reply);
      next = { preview: { of: choices, reply: isSame ? preview.reply : reply, asked } };
    } catch (failure) {
      if (isOutOfDate(preview.asked)) next = { preview: null, error: errorMessage(failure) };
    }
    if (this.state.now.preview === preview) this.#set(next);
  };

  /** Lets the backend read a file of numbers; the one before stays where it can't. */
  readonly read = (file: File): Promise<void> =>
    this.#run('file', async () => {
      const bytes = new Uint8Array(await readable(file.arrayBuffer()));
      const reply = await this.calls.adminSmsCampaignParseFile(bytes, file.name);
      this.choose({ file: { ...reply, file_name: asText(reply.file_name) || file.name } });
    });

  /**
   * A start of which nobody had heard, where it may have reached some of those that are chosen now: on
   * another way, or with a file that was read anew, they would hear the same twice.
   */
  readonly earlier = async (): Promise<Earlier | null> => {
    const { choices, name } = this.state.now;
    const next = this.#campaign();
    // Another composer may have begun it, on a page that was left since.
    this.#miss();
    const last = this.#missed.at(-1);
    let isThis = false;
    // The next start takes its place there: what has become of it is known now or never.
    if (last && this.starting.unheard) {
      const found = await this.starting.check().catch(() => 'maybe' as const);
      // Otherwise `heard` was quicker.
      if (found || this.starting.unheard) last.found = found;
      isThis = found !== null && found !== 'maybe' && isSameThing(last.sent, next);
    }
    const met = this.#missed.findLast(({ sent, found }) => found && mayMeet(sent, next));
    if (!met?.found) return null;
    if (isThis) this.#taken(choices, name);
    return { at: met.at, id: met.found === 'maybe' ? null : met.found.id, isThis };
  };

  /** The last start has worked, as is heard only now. */
  readonly heard = (found: RecordMap): void => {
    const last = this.#missed.at(-1);
    if (last) last.found = found;
    const { choices, name } = this.#last ?? {};
    if (choices === this.state.now.choices) this.#taken(choices, name!);
  };

  /**
   * Sends what the preview tells of that somebody has `seen` and agreed to. Answers the new campaign's id,
   * or null where there is none.
   */
  readonly start = async (seen: JsonMap): Promise<number | null> => {
    const { name, choices } = this.state.now;
    const isAgreed = previewIn(this.state.now) === seen;
    let id: number | null = null;
    await this.#run('start', async () => {
      // A check or a file that was on its way has ended behind the question.
      if (!isAgreed) throw new Refusal('এর মধ্যে হিসাব বদলে গেছে — আবার দেখে নিয়ে পাঠান।');
      this.#last = { choices, name };
      try {
        const { reply, found } = await this.starting.send(this.#campaign());
        id = reply ?? found?.id ?? null;
      } catch (failure) {
        // They may have been written to: nobody starts it again by the old figures.
        if (this.#miss()) this.#set({ preview: null });
        throw failure;
      }
      this.#taken(choices, name);
    });
    return id;
  };

  /** Notes the last start where nobody has heard of it; false where that is no news. */
  #miss(): boolean {
    const { unheard } = this.starting;
    if (!unheard || unheard.at === this.#missed.at(-1)?.at) return false;
    this.#missed.push({ sent: unheard.sent, at: unheard.at, found: null });
    return true;
  }

  #campaign(): NewCampaign {
    const { name, channel, choices } = this.state.now;
    return { ...audienceOf(choices), name: name.trim(), channel };
  }

  /** The numbers are used up; the message and the other choices may serve the next one. */
  #taken(sent: Choices, name: string): void {
    const { choices: now } = this.state.now;
    const left = {
      ...now,
      file: now.file === sent.file ? null : now.file,
      pasted: now.pasted === sent.pasted ? '' : now.pasted,
    };
    const isSame = now === sent;
    this.#set({
      choices: left,
      preview: null,
      ...(isSame && { kept: { choices: left, name } }),
    });
  }

  async #run(what: State['running'][number], work: () => Promise<void>): Promise<void> {
    this.#set({ running: [...this.state.now.running, what], error: '' });
    try {
      await work();
    } catch (failure) {
      this.#set({ error: errorMessage(failure) });
    }
    this.#set({ running: this.state.now.running.filter((one) => one !== what) });
  }

  #set(change: Partial<State>): void {
    this.state.now = { ...this.state.now, ...change };
  }
}

/** What the backend has said of the choices as they are now. */
export const previewIn = ({ preview, choices }: State): JsonMap | null =>
  preview?.of === choices ? preview.reply : null;

/** Something would be lost with it. */
export const isUnsent = ({ choices, name, kept }: State): boolean =>
  name !== kept.name ||
  (Object.keys(choices) as (keyof Choices)[]).some((key) => {
    const [now, before] = [choices[key], kept.choices[key]];
    return Array.isArray(now) && Array.isArray(before)
      ? now.length !== before.length || now.some((one, at) => one !== before[at])
      : now !== before;
  });
