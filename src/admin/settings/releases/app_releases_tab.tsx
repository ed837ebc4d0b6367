/*
 * Announces new builds of the Android client and lists the ones already announced, each with a way
 * to delete it. The text of the form lives in a draft; add turns it into a request body, sends it
 * through the SureRequest that useSureRequest manages, and then resets the form. The loaded list
 * has two uses: it is drawn below the form, and it is passed to useSureRequest. The first row is
 * marked as the latest, so the order of the backend's list matters.
 */
import { Plus } from 'lucide-react';
import { useState } from 'react';
import { ReleasesDeskApi } from '../../../api/desks/releases_calls';
import { Form } from '../../../kit/fields/form';
import { Switch } from '../../../kit/fields/switch';
import { TextField } from '../../../kit/fields/text_field';
import { useDraft } from '../../../kit/fields/use_draft';
import { useSureRequest } from '../../../kit/fields/use_sure_request';
import { Empty } from '../../../kit/look/empty';
import { Box, Column, Divider, ResponsiveCenter, Row } from '../../../kit/look/layout';
import { Text } from '../../../kit/look/text';
import { Cards } from '../../../kit/page/crash_card';
import { Loaded, useLoad } from '../../../kit/page/load';
import { Page } from '../../../kit/page/page';
import { usePage } from '../../../kit/page/page_context';
import { Renewing } from '../../../kit/page/renewing';
import { useUnsaved } from '../../../kit/page/unsaved';
import { asRecords, type JsonMap } from '../../../util/parse';
import { newRow, SureRequest } from '../../../util/sure_request';
import { surelyDelete } from '../../../util/surely';
import { SaveButton } from '../../shared/save_button';
import { EMPTY_RELEASE, releaseBody } from './new_release';
import { ReleaseRow } from './release_row';

const ABOUT =
  'নতুন APK আপলোড করার পর এখানে সারি যোগ করুন — তবেই পুরনো অ্যাপে "নতুন সংস্করণ এসেছে" বার্তা যাবে। versionCode হলো APK-র বিল্ড নম্বর: বিল্ডের সংস্করণে "+" চিহ্নের পরের সংখ্যাটি।';

/**
 * Passed to useSureRequest as a function and not called here, so each call makes a fresh request
 * object. It pairs the call that adds a release with the list in which the new row appears, and
 * names the three fields that go with it.
 */
const announcement = () =>
  new SureRequest(
    (release: JsonMap) => ReleasesDeskApi.adminAddAppRelease(release),
    newRow(ReleasesDeskApi.adminAppReleases, ['version_code', 'version_name', 'notes']),
  );

/** Announces a new build of the Android client: without a row here, nobody hears of it. */
export function AppReleasesTab() {
  const page = usePage();
  // The reply is turned into records inside the loader, so the list below and useSureRequest get
  // the same array.
  const releases = useLoad(async () => asRecords(await ReleasesDeskApi.adminAppReleases()), []);
  const [draft, set, reset] = useDraft(() => EMPTY_RELEASE);
  // The draft as it was when last submitted. It is kept apart from the live draft because the
  // callback below may run after the fields have been edited again.
  const [sent, setSent] = useState(draft);
  // The callback resets with the submitted draft, not with whatever stands in the fields by then.
  const adding = useSureRequest('app release', announcement, () => reset(sent), releases.value);
  // Text made of spaces doesn't count as unsaved, and neither do the two switches: flipping one
  // while the three fields are blank leaves this false.
  useUnsaved(Boolean(draft.code.trim() || draft.name.trim() || draft.notes.trim()));

  const add = async () => {
    // Built before anything else, so if it throws, nothing is sent and the remembered draft stays
    // as it was.
    const release = releaseBody(draft);
    setSent(draft);
    // A failure here skips the reset, which leaves the typed text in the form for another try.
    await adding.send(release);
    // This draft is the one captured when add was called, the same that went to setSent, even if
    // the fields have changed during the request.
    reset(draft);
  };

  return (
    <Page embedded onPull={() => void releases.pull()} head={<Renewing of={releases} />}>
      <ResponsiveCenter maxWidth={720} padding={[16, 16, 40, 16]}>
        <Column gap={14}>
          <Text heading={2}>নতুন রিলিজ ঘোষণা</Text>
          <Text note>{ABOUT}</Text>
          <Form onSubmit={add}>
            <Row gap={10} align="start">
              <Box width={130}>
                <TextField
                  label="versionCode"
                  inputMode="numeric"
                  value={draft.code}
                  onChange={set('code')}
                />
              </Box>
              <Box grow>
                <TextField label="সংস্করণ (যেমন 1.0.5)" value={draft.name} onChange={set('name')} />
              </Box>
            </Row>
            <TextField
              label="কী নতুন (ব্যবহারকারী এটাই পড়বে)"
              lines={[2, Infinity]}
              value={draft.notes}
              onChange={set('notes')}
            />
            <Switch
              label="বাধ্যতামূলক"
              note="এর চেয়ে পুরনো সংস্করণ আর ব্যবহার করা যাবে না।"
              on={draft.isMandatory}
              onChange={set('isMandatory')}
            />
            <Switch
              label="আগে uninstall করতে হবে"
              note={'শুধু সাইনিং কী বদলালে দিন — নইলে ব্যবহারকারী "App not installed" দেখে আটকে যাবে।'}
              on={draft.needsReinstall}
              onChange={set('needsReinstall')}
            />
            <SaveButton icon={<Plus size={20} />} meanwhile="যোগ হচ্ছে…">
              রিলিজ যোগ করুন
            </SaveButton>
          </Form>
          <Divider margin={[6, 0]} />
          <Text heading={2}>প্রকাশিত রিলিজ</Text>
          <Loaded of={releases}>
            {(list) =>
              list.length > 0 ? (
                <Cards gap={8}>
                  {list.map((release, at) => (
                    <ReleaseRow
                      key={release.id}
                      release={release}
                      isLatest={at === 0}
                      onDelete={() =>
                        page.attempt(() =>
                          surelyDelete(() => ReleasesDeskApi.adminDeleteAppRelease(release.id)),
                        )
                      }
                    />
                  ))}
                </Cards>
              ) : (
                <Empty small>— এখনো কোনো রিলিজ ঘোষণা করা হয়নি —</Empty>
              )
            }
          </Loaded>
        </Column>
      </ResponsiveCenter>
    </Page>
  );
}
