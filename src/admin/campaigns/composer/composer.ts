import { CampaignsDeskApi, type NewCampaign } from '../../../api/desks/campaigns_calls';
import { readable } from '../../../api/desks/document_upload';
import { errorMessage, Refusal } from '../../../util/failure';
import { asText, type JsonMap } from '../../../util/parse';
import { isSameThing } from '../../../util/same';
import { unheardOr } from '../../../util/sure_request';
import { Value } from '../../../util/value';
import { audienceOf, type Choices, NO_CHOICES } from './choices';
import { mayMeet, sureStart } from './sure_start';

export type Channel = NewCampaign['channel'];

interface State {
  choices: Choices;
  name: string;
  channel: Channel;
  /** What the backend said, and of which choices. */
  preview: { of: Choices; reply: JsonMap } | null;
  /** Why the last check, file or start has failed. */
  error: string;
  /** What is on its way; none of them waits for the others. */
  running: readonly ('check' | 'file' | 'start')[];
  /** Nobody would miss these: nothing has been chosen yet, or a campaign has taken them. */
  kept: { choices: Choices; name: string };
}

/** One that went out with the same words, and of which nobody had heard. */
export interface Earlier {
  at: Date;
  /** None where nobody can tell whether it is there. */
  id: number | null;
  /** It went to the same people, on the same way. */
  isSame: boolean;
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

  constructor(
    private readonly calls = CampaignsDeskApi,
    readonly starting = unheardOr('campaign', () => sureStart(calls)),
  ) {}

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
      const reply = await this.calls.adminSmsCampaignPreview(audience);
      if (this.state.now.choices === choices) this.#set({ preview: { of: choices, reply } });
    });
  };

  /** Lets the backend read a file of numbers; the one before stays where it can't. */
  readonly read = (file: File): Promise<void> =>
    this.#run('file', async () => {
      const bytes = new Uint8Array(await readable(file.arrayBuffer()));
      const reply = await this.calls.adminSmsCampaignParseFile(bytes, file.name);
      this.choose({ file: { ...reply, file_name: asText(reply.file_name) || file.name } });
    });

  /**
   * Asks after the last start of which nobody has heard, where it may have reached some of those that are
   * chosen now: on another way, or with a file that was read anew, they would hear the same twice.
   */
  readonly earlier = async (): Promise<Earlier | null> => {
    const [last, next] = [this.starting.unheard, this.#campaign()];
    if (!last || !mayMeet(last.sent, next)) return null;
    const found = await this.starting.check().catch(() => 'maybe' as const);
    if (!found) return null;
    const id = found === 'maybe' ? null : found.id;
    const isSame = isSameThing(last.sent, next);
    const { choices, name } = this.state.now;
    if (isSame && id !== null) this.#taken(choices, name);
    return { at: last.at, id, isSame };
  };

  /** The last start has worked, as is heard only now. */
  readonly heard = (): void => {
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
        if (this.starting.isUnsure) this.#set({ preview: null });
        throw failure;
      }
      this.#taken(choices, name);
    });
    return id;
  };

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
