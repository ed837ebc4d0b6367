/*
 * Offers the commands that fit the campaign's status and counts, and sends them to the server.
 * Most go straight through act, each with a short text on what was done; a sample first asks for a
 * number, and deleting asks for consent. The card never changes the status itself: other buttons
 * appear once the parent hands in a newer campaign.
 */
import { Ban, Mail, Pause, Play, RotateCcw, Trash2, Zap } from 'lucide-react';
import { useState } from 'react';
import { CampaignsDeskApi } from '../../../api/desks/campaigns_calls';
import { Button } from '../../../kit/look/button';
import { Card, Row } from '../../../kit/look/layout';
import { Text } from '../../../kit/look/text';
import { usePage } from '../../../kit/page/page_context';
import { bn } from '../../../util/digits';
import type { JsonMap } from '../../../util/parse';
import { askToDelete } from '../../shared/ask_to_delete';
import { CardLabel } from '../card_label';
import { countsOf } from '../counts_of';
import { TestDialog } from './test_dialog';
import { useCommand } from './use_command';

/** Starts, stops, tries and deletes a campaign. */
export function ControlsCard({ id, campaign }: { id: number; campaign: JsonMap }) {
  const page = usePage();
  const act = useCommand();
  /** Where the last sample went. */
  const [mobile, setMobile] = useState('');
  // A status other than the ones tested below still leaves the sample and the delete button, and
  // the retry button where something failed.
  const { status } = campaign;
  // These counts decide on buttons too. A PAUSED campaign with 12 pending and 3 failed offers
  // resuming, retrying 3, a sample, cancelling and deleting; with 0 pending, resuming is gone.
  const { pending, failed } = countsOf(campaign, 'pending', 'failed');
  // Pausing and sending a batch at once need a running campaign, while deleting is offered only
  // when it isn't running: it has to be paused or cancelled first.
  const isRunning = status === 'RUNNING';
  const isPaused = status === 'PAUSED';
  // Spread first into each button, so that a prop written after it wins: this is how the start
  // button becomes filled. The const assertion keeps the kind a literal type and not just a
  // string.
  const button = { fit: true, small: true, kind: 'outlined' } as const;

  const test = async () => {
    const typed = await page.dialog<string>(() => <TestDialog mobile={mobile} />);
    // Undefined means that the dialog was closed without a number; nothing is sent then, and the
    // remembered number stays.
    if (typed === undefined) return;
    // Remembered before the command runs, so that after a failure the next dialog still opens with
    // this number.
    setMobile(typed);
    await act(() => CampaignsDeskApi.adminSmsCampaignTest(id, typed), 'নমুনা পাঠানো হয়েছে');
  };
  // Goes through askToDelete and not through act, as the question and the request belong together
  // there.
  const remove = async () => {
    const isGone = await askToDelete(page, {
      title: 'মুছে ফেলব?',
      text: 'ক্যাম্পেইন আর প্রাপকের তালিকা মুছে যাবে। যে SMS গেছে তার হিসাব SMS তালিকায় থেকে যাবে।',
      no: 'থাক',
      yes: 'মুছুন',
      // Passed as a function, so the request isn't made while the question is only being put
      // together.
      remove: () => CampaignsDeskApi.adminSmsCampaignDelete(id),
    });
    // The page shows a campaign that no longer exists, so it closes; if nothing was deleted it
    // stays open.
    if (isGone) page.close();
  };

  return (
    <Card gap={12}>
      <CardLabel title="নিয়ন্ত্রণ" />
      <Row gap={8} wrap>
        {isRunning && (
          <Button
            {...button}
            key="pause"
            icon={<Pause size={18} />}
            onPress={() =>
              act(() => CampaignsDeskApi.adminSmsCampaignStatus(id, 'pause'), 'থামানো হয়েছে')
            }
          >
            থামান
          </Button>
        )}
        {(status === 'DRAFT' || isPaused) && pending > 0 && (
          <Button
            {...button}
            key="start"
            kind="filled"
            fill="green"
            icon={<Play size={18} />}
            onPress={() =>
              act(() => CampaignsDeskApi.adminSmsCampaignStatus(id, 'start'), 'পাঠানো চলছে')
            }
          >
            {isPaused ? 'আবার চালু' : 'শুরু করুন'}
          </Button>
        )}
        {isRunning && pending > 0 && (
          <Button
            {...button}
            key="push"
            icon={<Zap size={18} />}
            onPress={() => act(() => CampaignsDeskApi.adminSmsCampaignPush(id), 'এক দফা পাঠানো হলো')}
          >
            এখনই ১০টা
          </Button>
        )}
        {failed > 0 && (
          <Button
            {...button}
            key="retry"
            icon={<RotateCcw size={18} />}
            onPress={() =>
              act(() => CampaignsDeskApi.adminSmsCampaignRetry(id), 'ব্যর্থগুলো আবার সারিতে')
            }
          >
            {`${bn(failed)}টা আবার চেষ্টা`}
          </Button>
        )}
        <Button {...button} key="test" icon={<Mail size={18} />} onPress={test}>
          নমুনা
        </Button>
        {(isRunning || isPaused) && (
          <Button
            {...button}
            key="cancel"
            color="error"
            icon={<Ban size={18} />}
            onPress={() =>
              act(() => CampaignsDeskApi.adminSmsCampaignStatus(id, 'cancel'), 'বাতিল করা হলো')
            }
          >
            বাতিল
          </Button>
        )}
        {!isRunning && (
          <Button
            {...button}
            key="remove"
            color="muted"
            icon={<Trash2 size={18} />}
            onPress={remove}
          >
            মুছুন
          </Button>
        )}
      </Row>
      {isRunning && <Text note>প্রতি মিনিটে গুচ্ছ ধরে যাচ্ছে — এই পাতা নিজেই খবর নেয়।</Text>}
    </Card>
  );
}
