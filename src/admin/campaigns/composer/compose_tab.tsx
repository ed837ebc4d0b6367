/*
 * Lays out the cards in which a campaign is written, addressed and started. All of them work on
 * one `Composer`: its state flows down as props, and changes go back through `choose`, `rename`
 * and `read`, each followed by a new render. The backend's options load separately, so the cards
 * are already there while they are missing or have failed.
 */
import { TriangleAlert } from 'lucide-react';
import { useState } from 'react';
import { CampaignsDeskApi } from '../../../api/desks/campaigns_calls';
import { useHeard } from '../../../kit/fields/use_sure_request';
import { showSnack } from '../../../kit/layers/messenger';
import { Button } from '../../../kit/look/button';
import { Icon } from '../../../kit/look/icon';
import { Card, Column, ResponsiveCenter, Row } from '../../../kit/look/layout';
import { Text } from '../../../kit/look/text';
import { useValue } from '../../../kit/look/use_value';
import { useLoad } from '../../../kit/page/load';
import { Page } from '../../../kit/page/page';
import { useUnsaved } from '../../../kit/page/unsaved';
import { errorMessage } from '../../../util/failure';
import { asFlag, asMap } from '../../../util/parse';
import { Composer, isUnsent } from './composer';
import { ExcludeCard } from './exclude_card';
import { FileCard } from './file_card';
import { GroupsCard } from './groups_card';
import { MessageCard } from './message_card';
import { PasteCard } from './paste_card';
import { SendCard, STARTED } from './send_card';

/** Asked of who leaves while a campaign is being started: leaving doesn't stop it. */
const STARTING = {
  title: 'পাঠানো শুরু হচ্ছে',
  text: 'এখন বের হলেও বার্তা যাওয়া থামবে না। থামাতে হলে ক্যাম্পেইনের পাতা খোলা পর্যন্ত অপেক্ষা করুন।',
};

/** Writes a campaign, chooses its people, sees what it costs and starts it. */
export function ComposeTab() {
  // Made once for each mounted tab, by a function so that later renders don't build another. A new
  // one would lose the draft and any start under way.
  const [composer] = useState(() => new Composer());
  const state = useValue(composer.state);
  const { choices, running } = state;
  // Taken off the composer and called on its own, like `rename` and `read` which are passed on
  // bare below, so these must not depend on the `this` of the call.
  const { choose } = composer;
  const options = useLoad(CampaignsDeskApi.adminSmsCampaignOptions, []);
  // The composer takes over the found campaign before the snack tells that sending has started.
  useHeard(composer.starting, (found) => {
    composer.heard(found);
    showSnack(STARTED);
  });
  // Leaving is held up while the draft is unsent. Once `start` is among the running tasks, the
  // question changes to `STARTING`, since the usual one would not say that messages go out
  // regardless.
  useUnsaved(isUnsent(state), running.includes('start') ? STARTING : undefined);
  return (
    <Page embedded>
      <ResponsiveCenter maxWidth={760} padding={16}>
        <Column gap={14}>
          {options.state.is === 'failed' && (
            <Card gap={10}>
              <Text color="error">{`⚠️ ${errorMessage(options.state.failure)}`}</Text>
              <Button kind="outlined" small fit onPress={options.reload}>
                আবার চেষ্টা
              </Button>
            </Card>
          )}
          {options.value && !asFlag(asMap(options.value.gateway).enabled) && (
            <Card>
              <Row gap={10}>
                <Icon of={TriangleAlert} size={20} color="error" />
                <Text size={14} color="error" grow>
                  SMS গেটওয়ে বন্ধ। সেটিংস → SMS গেটওয়ে-তে API key বসিয়ে চালু না করা পর্যন্ত একটাও SMS যাবে না।
                </Text>
              </Row>
            </Card>
          )}
          <MessageCard
            message={choices.message}
            onMessage={(message) => choose({ message })}
            name={state.name}
            onName={composer.rename}
          />
          <GroupsCard options={options} choices={choices} choose={choose} />
          <FileCard
            file={choices.file}
            isReading={running.includes('file')}
            onPick={composer.read}
            onRemove={() => choose({ file: null })}
          />
          <PasteCard text={choices.pasted} onChange={(pasted) => choose({ pasted })} />
          <ExcludeCard options={options.value} choices={choices} choose={choose} />
          <SendCard composer={composer} />
        </Column>
      </ResponsiveCenter>
    </Page>
  );
}
