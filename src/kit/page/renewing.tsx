import './renewing.css';
import { ProgressBar } from '../look/progress_bar';
import type { Loading } from './load';

/**
 * For a page's `head`: a fine line while what stands on the page is asked for anew, so that nobody
 * takes the old content for the new. It takes no room, and a quick reply comes before it.
 */
export const Renewing = ({ of }: { of: Loading<unknown> }) => (
  <div className="k-renewing">
    {of.busy && of.state.is !== 'pending' && <ProgressBar height={3} label="নতুন করে আনা হচ্ছে" />}
  </div>
);
