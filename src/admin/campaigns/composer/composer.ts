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
  /** The backend's estimate, the choices that it is about, and when it was asked for. */
  preview: { of: Choices; reply: JsonMap; asked: Asked } | null;
  /** Why the last check, file or start has failed. */
  error: string;
  /** What is on its way; none of them waits for the others. */
  running: readonly ('check' | 'file' | 'start')[];
  /** What can be left without a question: the empty form, or what the last campaign was made of. */
  kept: { choices: Choices; name: string };
}

/** A start whose answer was lost, and whether the list of campaigns has shown it since. */
interface Missed {
  sent: NewCampaign;
  at: Date;
  found: Finding<RecordMap>;
}

/** An earlier start with the same words, whose answer was lost. */
export interface Earlier {
  at: Date;
  /** Null where nobody can tell whether that campaign exists. */
  id: number | null;
  /** True where it is the campaign that is being started now: it has been sent already. */
  isThis: boolean;
}

/**
 * A campaign that is being written: its choices, the estimate of whom they reach, and the start. An estimate
 * counts only for the choices that it was asked with, and only those are sent.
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
  /** The choices and the name of the last start. */
  #last: State['kept'] | null = null;
  readonly #missed: Missed[] = [];

  constructor(
    private readonly calls = CampaignsDeskApi,
    readonly starting = unheardOr('campaign', () => sureStart(calls)),
  ) {
    this.#miss();
  }

  /** Any change makes the preview invalid, also one that puts back what stood there before. */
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

  /** Renews a preview that is shown, without a press: the same choices may reach other people now. */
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

  /** Lets the backend read a file of numbers. Where it can't, the file before stays chosen. */
  readonly read = (file: File): Promise<void> =>
    this.#run('file', async () => {
      const bytes = new Uint8Array(await readable(file.arrayBuffer()));
      const reply = await this.calls.adminSmsCampaignParseFile(bytes, file.name);
      this.choose({ file: { ...reply, file_name: asText(reply.file_name) || file.name } });
    });

  /**
   * An earlier start whose answer was lost, if it may have reached some of the people who are chosen now:
   * they would get the same message twice.
   */
  readonly earlier = async (): Promise<Earlier | null> => {
    const { choices, name } = this.state.now;
    const next = this.#campaign();
    // The lost start may be that of another composer, whose page was left since.
    this.#miss();
    const last = this.#missed.at(-1);
    let isThis = false;
    // `starting` remembers only the last lost start: this is the last chance to find out what became of it.
    if (last && this.starting.unheard) {
      const found = await this.starting.check().catch(() => 'maybe' as const);
      // Where it is no longer unheard, `heard` has noted already what was found.
      if (found || this.starting.unheard) last.found = found;
      isThis = found !== null && found !== 'maybe' && isSameThing(last.sent, next);
    }
    const met = this.#missed.findLast(({ sent, found }) => found && mayMeet(sent, next));
    if (!met?.found) return null;
    if (isThis) this.#taken(choices, name);
    return { at: met.at, id: met.found === 'maybe' ? null : met.found.id, isThis };
  };

  /** Called when a start whose answer was lost turns out to have worked. */
  readonly heard = (found: RecordMap): void => {
    const last = this.#missed.at(-1);
    if (last) last.found = found;
    const { choices, name } = this.#last ?? {};
    if (choices === this.state.now.choices) this.#taken(choices, name!);
  };

  /**
   * Starts the campaign that somebody has agreed to after they have `seen` this preview. Answers its id, or
   * null where none was started.
   */
  readonly start = async (seen: JsonMap): Promise<number | null> => {
    const { name, choices } = this.state.now;
    const isAgreed = previewIn(this.state.now) === seen;
    let id: number | null = null;
    await this.#run('start', async () => {
      // A check or a file has come while the question stood open.
      if (!isAgreed) throw new Refusal('এর মধ্যে হিসাব বদলে গেছে — আবার দেখে নিয়ে পাঠান।');
      this.#last = { choices, name };
      try {
        const { reply, found } = await this.starting.send(this.#campaign());
        id = reply ?? found?.id ?? null;
      } catch (failure) {
        // The messages may have gone out: a second start needs a new estimate.
        if (this.#miss()) this.#set({ preview: null });
        throw failure;
      }
      this.#taken(choices, name);
    });
    return id;
  };

  /** Notes the last start if its answer was lost. Answers false where there is none, or it is noted already. */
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

  /** After a start the form keeps the message and the groups for the next campaign, but not the numbers. */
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

/** The preview, if it is about the choices as they are now. */
export const previewIn = ({ preview, choices }: State): JsonMap | null =>
  preview?.of === choices ? preview.reply : null;

/** Whether leaving the page would lose something that was typed or chosen. */
export const isUnsent = ({ choices, name, kept }: State): boolean =>
  name !== kept.name ||
  (Object.keys(choices) as (keyof Choices)[]).some((key) => {
    const [now, before] = [choices[key], kept.choices[key]];
    return Array.isArray(now) && Array.isArray(before)
      ? now.length !== before.length || now.some((one, at) => one !== before[at])
      : now !== before;
  });
