import { CampaignsDeskApi, type NewCampaign } from '../../../api/desks/campaigns_calls';
import { readable } from '../../../api/desks/document_upload';
import { errorMessage, Refusal } from '../../../util/failure';
import { asId, asMap, asText, type JsonMap, type RecordMap } from '../../../util/parse';
import { type Look, newRow, SureRequest, unheardOr } from '../../../util/sure_request';
import { Value } from '../../../util/value';
import { audienceOf, type Choices, NO_CHOICES } from './choices';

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
  readonly #starting;

  constructor(private readonly calls = CampaignsDeskApi) {
    /** Answers its id: a reply without one tells as little as none. */
    const create = async (campaign: NewCampaign): Promise<number> => {
      const id = asId(asMap((await calls.adminSmsCampaignCreate(campaign)).campaign).id);
      if (id === null) throw new Error('ক্যাম্পেইনের নম্বর আসেনি');
      return id;
    };
    const list = async () => (await calls.adminSmsCampaigns()).rows;
    const look: Look<NewCampaign, RecordMap, readonly RecordMap[]> = {
      ...newRow<NewCampaign>(list, ['message']),
      // On another way, or with a file that was read anew, it would still reach people a second time.
      isSame: (one, other) => one.message === other.message,
    };
    this.#starting = unheardOr('campaign', () => new SureRequest(create, look));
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
   * Sends what the preview tells of that somebody has `seen` and agreed to. Answers the new campaign's id,
   * or null where there is none.
   */
  readonly start = async (seen: JsonMap): Promise<number | null> => {
    const { name, channel, choices } = this.state.now;
    const isAgreed = previewIn(this.state.now) === seen;
    let id: number | null = null;
    await this.#run('start', async () => {
      // A check or a file that was on its way has ended behind the question.
      if (!isAgreed) throw new Refusal('এর মধ্যে হিসাব বদলে গেছে — আবার দেখে নিয়ে পাঠান।');
      try {
        const sent = { ...audienceOf(choices), name: name.trim(), channel };
        const { reply, found } = await this.#starting.send(sent);
        id = reply ?? found?.id ?? null;
      } catch (failure) {
        // They may have been written to: nobody starts it again by the old figures.
        if (this.#starting.isUnsure) this.#set({ preview: null });
        throw failure;
      }
      this.#taken(choices, name);
    });
    return id;
  };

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
