/*
 * Draws the panel about splitting each script between two teachers. readParts tells from the
 * record whether the split is on, and this picks the headline, the note and the button's label.
 * The panel changes nothing itself: the button opens the sheet where the parts are set.
 */
import { Users } from 'lucide-react';
import { Button } from '../../../kit/look/button';
import { Box, Column } from '../../../kit/look/layout';
import { Text } from '../../../kit/look/text';
import { Tinted } from '../../../kit/look/tinted';
import { usePage } from '../../../kit/page/page_context';
import type { JsonMap } from '../../../util/parse';
import { WrittenPartsSheet } from '../parts/parts_card';
import { readParts, type ScriptPart } from '../parts/parts_draft';
import type { RuleSaves } from './rule_saves';
import { partWho } from './rules';

/** Says who checks the two parts of each script, or offers to switch these parts on. */
export function TwoTeachers({ record, saves }: { record: JsonMap; saves: RuleSaves }) {
  const page = usePage();
  const { enabled, parts } = readParts(record);
  // The sheet closes without an answer, so its promise is dropped. It is handed the setup and not
  // the saves object, and it starts from the record of the render in which the button was tapped.
  const open = () =>
    void page.sheet<void>(
      (close) => (
        <Box data-key="rules-two-teachers-sheet">
          <WrittenPartsSheet setup={saves.setup} record={record} close={close} />
        </Box>
      ),
      { maxHeight: 1 },
    );
  // Gives "label: teachers" for one part. The note joins these with a dot, and needs them only
  // while the split is on.
  const who = ({ label, checkerIds }: ScriptPart) => `${label}: ${partWho(record, checkerIds)}`;
  return (
    <div data-key="rules-two-teachers">
      <Tinted
        tone="primary"
        icon={<Users size={20} />}
        headline={enabled ? 'একটা খাতা দুজন শিক্ষক দেখছেন ✓' : 'একটা খাতা দুজন শিক্ষক দেখবেন?'}
      >
        <Column gap={10} align="start" padding={[6, 0, 0, 0]}>
          <Text note>
            {enabled
              ? `${parts.map(who).join(' · ')}। দুজনই অনুমোদন দিলে খাতা দেখা শেষ।`
              : 'উপরে বাছা সবাই সব খাতা দেখতে পারেন — একজন কয়েক পাতা দেখে রেখে গেলে আরেকজন বাকিটা দেখেন। খাতার নির্দিষ্ট অংশ নির্দিষ্ট শিক্ষককে দিতে চাইলে খাতা দুই অংশে ভাগ করুন: সাধারণ অংশ একজন, বিষয়ভিত্তিক অংশ আরেকজন। দুজনই অনুমোদন দিলে খাতা দেখা শেষ।'}
          </Text>
          <Button
            kind="outlined"
            fit
            small
            icon={<Users size={18} />}
            onPress={open}
            data-key="rules-two-teachers-open"
          >
            {enabled ? 'শিক্ষক বদলান' : 'দুজন শিক্ষক বাছুন'}
          </Button>
        </Column>
      </Tinted>
    </div>
  );
}
