import { CampaignsDeskApi } from '../../../api/desks/campaigns_calls';
import { type Asked, askedNow } from '../../../kit/page/again';
import { errorMessage } from '../../../util/failure';
import { asList, asMap, type JsonMap } from '../../../util/parse';
import { Value } from '../../../util/value';
import { asCount } from '../../shared/figures';

interface State {
  /** Nothing before the first has come. */
  campaign: JsonMap | null;
  report: JsonMap;
  rows: readonly JsonMap[];
  /** Which of its people are shown; null for all. */
  filter: string | null;
  /** Why what stands there is not new, until it is. */
  error: string;
  /** Somebody waits for a load or a command. */
  isBusy: boolean;
  /** Something has been done to it since it was read: who sends by these figures may send twice. */
  isOld: boolean;
}

/** One campaign, as it is followed and steered. */
export class CampaignWatch {
  readonly state = new Value<State>({
    campaign: null,
    report: {},
    rows: [],
    filter: null,
    error: '',
    isBusy: false,
    isOld: false,
  });
  /** Loads are counted: only the newest one is shown. */
  #turn = 0;
  #isLoading = false;
  #commands = 0;
  #asked = askedNow();

  constructor(
    readonly id: number,
    private readonly calls = CampaignsDeskApi,
  ) {}

  /** When it was asked for; null where nothing has come of that. */
  get asked(): Asked | null {
    const { campaign, error } = this.state.now;
    return campaign || !error ? this.#asked : null;
  }

  readonly load = (): Promise<void> => this.#load(false);

  readonly show = (filter: string | null): Promise<void> => {
    this.#set({ filter });
    return this.load();
  };

  /** Asks again by itself while something moves. A slow line is left to finish first. */
  readonly tick = async (): Promise<void> => {
    const { campaign, report, isOld } = this.state.now;
    const moves = campaign?.status === 'RUNNING' || asCount(report.awaiting) > 0 || isOld;
    if (moves && !this.#isLoading && this.#commands === 0) await this.#load(true);
  };

  /** Does something to the campaign, and then reads it anew, also where that has failed: it may have worked. */
  async act(command: () => Promise<unknown>): Promise<void> {
    this.#commands += 1;
    this.#set({ isBusy: true, isOld: true });
    try {
      await command();
    } finally {
      this.#commands -= 1;
      void this.load();
    }
  }

  async #load(quiet: boolean): Promise<void> {
    const turn = ++this.#turn;
    const isAfterAll = this.#commands === 0;
    this.#isLoading = true;
    this.#asked = askedNow();
    if (!quiet) this.#set({ isBusy: true });
    let news: Partial<State> = {};
    try {
      const reply = await this.calls.adminSmsCampaign(this.id, this.state.now.filter);
      news = {
        campaign: asMap(reply.campaign),
        report: asMap(reply.report),
        rows: asList(reply.rows).map(asMap),
        error: '',
      };
      if (isAfterAll && this.#commands === 0) news.isOld = false;
    } catch (failure) {
      if (!quiet) news = { error: errorMessage(failure) };
    }
    if (turn !== this.#turn) return;
    this.#isLoading = false;
    this.#set({ ...news, isBusy: this.#commands > 0 });
  }

  #set(change: Partial<State>): void {
    this.state.now = { ...this.state.now, ...change };
  }
}
