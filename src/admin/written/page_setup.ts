import { errorMessage } from '../../util/failure';
import { Value } from '../../util/value';
import { WrittenSetup } from './written_setup';

/** The same on the exam's own page, where what concerns the whole exam is done one thing at a time. */
export class PageSetup extends WrittenSetup {
  readonly isBusy = new Value(false);

  /** Why it fails is said, while anybody is there to read it. */
  async once(work: () => Promise<void>): Promise<void> {
    if (this.isBusy.now) return;
    this.isBusy.now = true;
    try {
      await work();
    } catch (failure) {
      this.say(errorMessage(failure), true);
    } finally {
      this.isBusy.now = false;
    }
  }
}
