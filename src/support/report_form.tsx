/*
 * Collects a problem report in local state and hands it to SupportApi.sendReport when SheetForm
 * calls `send`. What the opener passes in (screen, subject, exam and question ids) goes along
 * unchanged, together with the app version and whether a token is held. `onSent` runs only after
 * that request has resolved; a rejection leaves `send` and reaches the form.
 */
import { useState } from 'react';
import { Api } from '../api/api';
import { SupportApi } from '../api/support_calls';
import { appInfo } from '../device/app_info';
import { TextField } from '../kit/fields/text_field';
import { showSnack } from '../kit/layers/messenger';
import { Text } from '../kit/look/text';
import type { ReportAbout } from '../widgets/help/report_sheet';
import { CategoryChips } from './category_chips';
import { SheetForm } from './sheet_form';

const SHORTEST = 5;

/** What the report sheet holds: a problem in the person's own words, and how to reach them. */
export function ReportForm({
  screen,
  category = 'OTHER',
  examEventId,
  questionId,
  presetSubject = '',
  onSent,
}: ReportAbout & { screen: string; onSent: () => void }) {
  // The prop is only the starting value: if `category` changed while the form is open, `isFixed`
  // would follow it, but the category that is sent would not.
  const [chosen, setChosen] = useState(category);
  const [message, setMessage] = useState('');
  const [contact, setContact] = useState('');
  // Somebody in an exam has no time to choose.
  const isFixed = category === 'EXAM' || category === 'QUESTION';

  const send = async () => {
    const told = message.trim();
    // Counted after trimming, in UTF-16 units, so a vowel sign counts as well: " আমি " leaves 3
    // and is refused. Returning here resolves normally, so the form sees no failure.
    if (told.length < SHORTEST) {
      showSnack('সমস্যাটা একটু লিখে বলুন (অন্তত ৫ অক্ষর)');
      return;
    }
    await SupportApi.sendReport({
      message: told,
      category: chosen,
      subject: presetSubject,
      examId: examEventId,
      questionId,
      contact: contact.trim(),
      context: {
        screen,
        platform: 'android',
        app_version: appInfo.version,
        logged_in: Api.I.token !== null,
      },
    });
    showSnack('ধন্যবাদ, আমরা দেখছি।');
    onSent();
  };

  return (
    <SheetForm onSend={send}>
      {presetSubject && (
        <Text color="muted" lines={2}>
          {presetSubject}
        </Text>
      )}
      <TextField
        label="কী সমস্যা হচ্ছে?"
        value={message}
        onChange={setMessage}
        lines={[3, 8]}
        autoFocus
      />
      {!isFixed && <CategoryChips value={chosen} onChange={setChosen} />}
      <TextField
        label="মোবাইল নম্বর বা ইমেইল (ঐচ্ছিক)"
        value={contact}
        onChange={setContact}
        autoCapitalize="none"
        enterKeyHint="done"
      />
    </SheetForm>
  );
}
