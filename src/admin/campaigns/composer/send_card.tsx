/*
 * Lets somebody check a campaign and start it, and opens the page of the campaign once it runs.
 * The Composer holds the state, and the card redraws with it; what hangs on the estimate is shown
 * only while that fits the present choices. A start goes through fixed steps: look for an earlier
 * lost start, renew the estimate, ask the person, then send by the very figures they agreed to.
 */
import { Calculator, Send } from 'lucide-react';
import { Switch } from '../../../kit/fields/switch';
import { showSnack } from '../../../kit/layers/messenger';
import { Button } from '../../../kit/look/button';
import { Card } from '../../../kit/look/layout';
import { Text } from '../../../kit/look/text';
import { useValue } from '../../../kit/look/use_value';
import { useAgain } from '../../../kit/page/comeback';
import { usePage } from '../../../kit/page/page_context';
import { asMap } from '../../../util/parse';
import { SmsCampaignDetailScreen } from '../../pages';
import { asCount } from '../../shared/figures';
import { CardLabel } from '../card_label';
import { ChannelPicker } from './channel_picker';
import { isReady } from './channels';
import { type Composer, previewIn } from './composer';
import { PreviewPanel } from './preview_panel';
import { askToStart } from './start_question';

/** Said once a campaign was started, where its own page isn't opened. */
export const STARTED = 'পাঠানো চলছে';

/** What it would be, and the start. */
export function SendCard({ composer }: { composer: Composer }) {
  const page = usePage();
  const state = useValue(composer.state);
  const { choices, channel, error, running } = state;
  const preview = previewIn(state);
  const isStarting = running.includes('start');
  // Null while there is no estimate to renew. One for older choices may still be there;
  // `checkAgain` leaves that alone.
  useAgain('return', () => state.preview?.asked ?? null, composer.checkAgain);

  const open = (id: number) => {
    if (page.shown) void page.push(<SmsCampaignDetailScreen id={id} />);
    // The person has left the page: without a word they might start the campaign again.
    else showSnack(STARTED);
  };
  const start = async () => {
    // Taken before the first wait. Each change makes a new object, so comparing it later shows
    // whether anything was chosen in between.
    const pressed = composer.state.now.choices;
    const earlier = await composer.earlier();
    // This very campaign has gone out already, so its page opens instead of a second start. Where
    // nobody can tell, `id` is null and the way goes on to the question.
    if (earlier?.isThis && earlier.id !== null) return open(earlier.id);
    // Whom a campaign reaches and what that costs changes by itself: the question has to name the figures of
    // now.
    await composer.check();
    // Read again from the composer, as `state` above is still that of the render in which the
    // button was pressed.
    const now = composer.state.now;
    const seen = previewIn(now);
    // Somebody may have gone on choosing while that was looked for.
    if (now.error || now.choices !== pressed || asCount(seen?.recipients) < 1) return;
    // The question gets the earlier start too, which may have reached some of the same people. The
    // channel is that of now, because switching it doesn't end the estimate.
    if (!seen || !(await askToStart(page, seen, now.channel, earlier))) return;
    // Passes on the same object that the question was about. If another estimate has come while it
    // stood open, the composer sends nothing and answers null.
    const id = await composer.start(seen);
    // After null there is nothing to do here: the composer has put the reason into `error`, which
    // the card shows.
    if (id !== null) open(id);
  };

  return (
    <Card gap={12}>
      <CardLabel title="৬. যাচাই করে পাঠান" />
      <Switch
        label="গত ৭ দিনে যাঁদের মার্কেটিং SMS গেছে, বাদ দিন"
        on={choices.skipsRecent}
        onChange={(skipsRecent) => composer.choose({ skipsRecent })}
      />
      <Button
        kind="outlined"
        icon={<Calculator size={18} />}
        busy={false}
        onPress={() => composer.check()}
      >
        {running.includes('check') ? 'গোনা হচ্ছে…' : 'যাচাই করুন — কতজন, কত টাকা'}
      </Button>
      {error && <Text size={13.5} color="error">{`❌ ${error}`}</Text>}
      {preview && (
        <>
          <PreviewPanel preview={preview} />
          <ChannelPicker
            channel={channel}
            preview={preview}
            gateway={asMap(preview.gateway)}
            onChange={composer.go}
          />
          <Button
            fill="green"
            icon={<Send size={18} />}
            busy={false}
            disabled={
              isStarting ||
              !isReady(channel, asMap(preview.gateway)) ||
              asCount(preview.recipients) < 1
            }
            onPress={start}
          >
            {isStarting ? 'শুরু হচ্ছে…' : 'পাঠানো শুরু করুন'}
          </Button>
          <Text note>প্রথম কয়েকটা সাথে সাথেই যাবে, বাকিগুলো প্রতি মিনিটে গুচ্ছ ধরে। চলার মাঝপথেও থামানো যায়।</Text>
        </>
      )}
    </Card>
  );
}
