import { Ban, Mail, Pause, Play, RotateCcw, Trash2, Zap } from 'lucide-react';
import { useState } from 'react';
import { CampaignsDeskApi } from '../../../api/desks/campaigns_calls';
import { confirm } from '../../../kit/layers/dialog';
import { Button } from '../../../kit/look/button';
import { Card, Row } from '../../../kit/look/layout';
import { Text } from '../../../kit/look/text';
import { usePage } from '../../../kit/page/page_context';
import { bn } from '../../../util/digits';
import { HttpFailure } from '../../../util/failure';
import type { JsonMap } from '../../../util/parse';
import { CardLabel } from '../card_label';
import { countsOf } from '../counts_of';
import { TestDialog } from './test_dialog';
import { useCommand } from './use_command';

const Api = CampaignsDeskApi;

/** Starts and stops it. "থামান" waits for nothing, the others for new figures. */
export function ControlsCard({ id, campaign }: { id: number; campaign: JsonMap }) {
  const page = usePage();
  const act = useCommand();
  /** Where the last sample went. */
  const [mobile, setMobile] = useState('');
  const { status } = campaign;
  const { pending, failed } = countsOf(campaign, 'pending', 'failed');
  const isRunning = status === 'RUNNING';
  const isPaused = status === 'PAUSED';
  const button = { fit: true, small: true, kind: 'outlined' } as const;

  const test = async () => {
    const typed = await page.dialog<string>(() => <TestDialog mobile={mobile} />);
    if (typed === undefined) return;
    setMobile(typed);
    await act(() => Api.adminSmsCampaignTest(id, typed), 'নমুনা পাঠানো হয়েছে');
  };
  const remove = async () => {
    const sure = await confirm(page, {
      title: 'মুছে ফেলব?',
      text: 'ক্যাম্পেইন আর প্রাপকের তালিকা মুছে যাবে। যে SMS গেছে তার হিসাব SMS তালিকায় থেকে যাবে।',
      no: 'থাক',
      yes: 'মুছুন',
      danger: true,
    });
    if (!sure || !page.shown) return;
    if (await page.attempt(() => removed(id))) page.close();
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
            onPress={() => act(() => Api.adminSmsCampaignStatus(id, 'pause'), 'থামানো হয়েছে')}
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
            onPress={() => act(() => Api.adminSmsCampaignStatus(id, 'start'), 'পাঠানো চলছে')}
          >
            {isPaused ? 'আবার চালু' : 'শুরু করুন'}
          </Button>
        )}
        {isRunning && pending > 0 && (
          <Button
            {...button}
            key="push"
            icon={<Zap size={18} />}
            onPress={() => act(() => Api.adminSmsCampaignPush(id), 'এক দফা পাঠানো হলো')}
          >
            এখনই ১০টা
          </Button>
        )}
        {failed > 0 && (
          <Button
            {...button}
            key="retry"
            icon={<RotateCcw size={18} />}
            onPress={() => act(() => Api.adminSmsCampaignRetry(id), 'ব্যর্থগুলো আবার সারিতে')}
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
            onPress={() => act(() => Api.adminSmsCampaignStatus(id, 'cancel'), 'বাতিল করা হলো')}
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

/** One that is not there any more is what was wanted: the answer of the first try may have been lost. */
async function removed(id: number): Promise<void> {
  try {
    await Api.adminSmsCampaignDelete(id);
  } catch (failure) {
    if (!(failure instanceof HttpFailure && failure.status === 404)) throw failure;
  }
}
