/*
 * Explains how to lay out a Word file: a sample text and some tips unfold at a press, and a second
 * button, there whether they are open or not, opens the backend's sample file. It takes no props
 * and changes nothing in the import.
 */
import './sample_guide.css';
import { BookOpen, Download } from 'lucide-react';
import { useState } from 'react';
import { backendAddress } from '../../../api/backend_address';
import { openLink } from '../../../kit/layers/open_link';
import { Button } from '../../../kit/look/button';
import { Icon } from '../../../kit/look/icon';
import { Row } from '../../../kit/look/layout';
import { Text } from '../../../kit/look/text';

/**
 * Stands in a pre element, so line breaks and blank lines show as written here, and indenting
 * these lines would show too. The first question has Latin labels and an explanation, the second
 * Bengali labels and none, which `TIPS` says are both allowed. Its marker words are among those of
 * `PATTERN` in word_import.ts; the two have to change together.
 */
const SAMPLE = `Question 1
বাংলাদেশ ব্যাংকের প্রধান কার্যালয় কোথায় অবস্থিত?
A. মতিঝিল, ঢাকা
B. আগারগাঁও, ঢাকা
C. চট্টগ্রাম
D. রাজশাহী
Correct Answer: A. মতিঝিল, ঢাকা
ব্যাখ্যা
বাংলাদেশ ব্যাংকের প্রধান কার্যালয় ঢাকার মতিঝিলে।

Question 2
কোনটি বাংলাদেশের বৃহত্তম রপ্তানি খাত?
ক. পাট
খ. তৈরি পোশাক
গ. চামড়া
ঘ. হিমায়িত খাদ্য
সঠিক উত্তর: খ. তৈরি পোশাক`;

const TIPS = `• প্রতিটি প্রশ্ন, অপশন ও উত্তর আলাদা লাইনে (Enter চেপে)।
• অপশনের লেবেল A/B/C/D অথবা ক/খ/গ/ঘ — দুটোই চলে।
• উত্তরে লেবেলসহ পুরো লেখাটা দিলে মিল সবচেয়ে নিখুঁত হয়।
• ব্যাখ্যা ঐচ্ছিক; একাধিক অনুচ্ছেদ/বুলেট দিলে অ্যাপেও তেমনই দেখাবে।
• ছবির ভেতরের লেখা আনা যায় না — প্রশ্ন লেখা হিসেবেই লিখুন।`;

/** How a Word file of questions is laid out, with one to begin from. */
export function SampleGuide() {
  const [isOpen, setOpen] = useState(false);
  return (
    <div className="sample-guide">
      <Row gap={8}>
        <Icon of={BookOpen} size={18} color="teal" />
        <Text size={14} weight={600} color="teal" grow>
          কীভাবে প্রশ্ন সাজাবেন — নমুনা দেখুন
        </Text>
        <Button kind="text" fit small color="teal" onPress={() => setOpen(!isOpen)}>
          {isOpen ? 'লুকান' : 'দেখুন'}
        </Button>
      </Row>
      {isOpen && (
        <>
          <pre>{SAMPLE}</pre>
          <Text note height={1.7}>
            {TIPS}
          </Text>
        </>
      )}
      <Button
        kind="outlined"
        small
        color="teal"
        icon={<Download size={18} />}
        onPress={() => openLink(`${backendAddress}/docx-sample`)}
      >
        নমুনা ফাইল নামান (.docx)
      </Button>
    </div>
  );
}
