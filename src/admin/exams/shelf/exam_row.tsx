/*
 * Renders one exam as a row whose controls depend on whether it is still a draft. A draft gets a
 * publish button and, in the menu, a publish entry; any other exam gets the switch, while editing
 * and sharing are in the menu for both. The row saves nothing itself: it hands each action to a
 * callback from its parent, which owns the exam. Its one piece of state says whether a publish is
 * running.
 */
import { EllipsisVertical, Rocket, Share2, SquarePen } from 'lucide-react';
import { useState } from 'react';
import { Switch } from '../../../kit/fields/switch';
import { MenuButton } from '../../../kit/layers/menu';
import { Button } from '../../../kit/look/button';
import { Column, Row } from '../../../kit/look/layout';
import { Text } from '../../../kit/look/text';
import { asText, type JsonMap } from '../../../util/parse';
import { Tag } from '../../shared/tag';
import { accessLabel, isDraft, isOnShelf, questionCountOf } from '../record/exam_record';

/** One exam: a switch for whether students see it, or for a draft the button that publishes it. */
export function ExamRow(props: {
  exam: JsonMap;
  /**
   * Gets the state that is wanted, not a request to flip the present one.
   */
  onShow: (visible: boolean) => Promise<void>;
  /**
   * Has to settle in the end: the publish button stays busy until it does.
   */
  onPublish: () => Promise<void>;
  onEdit: () => void;
  onShare: () => Promise<unknown>;
}) {
  const { exam } = props;
  const [publishing, setPublishing] = useState(false);
  const title = asText(exam.title);
  const about = `#${asText(exam.id)} • ${questionCountOf(exam)} প্রশ্ন`;
  const shown = isOnShelf(exam);

  // Both the button and the menu publish, and the button rests while either does.
  const publish = async () => {
    // The flag makes the button busy and takes the publish entry out of the menu, so a second
    // publish can't be started from there meanwhile. `finally` clears it after a failure too, and
    // still passes the rejection on.
    setPublishing(true);
    await props.onPublish().finally(() => setPublishing(false));
  };
  // The keys must match the `value`s of the menu entries, because `onChoose` looks the function up
  // by them.
  const actions = {
    publish,
    edit: props.onEdit,
    share: props.onShare,
  };

  return (
    <Row gap={4} data-key={`exam-${asText(exam.id)}`}>
      <Column grow gap={2}>
        <Text weight={600} lines={2}>
          {title}
        </Text>
        {isDraft(exam) ? (
          <Row gap={8}>
            <Tag color="marked">খসড়া</Tag>
            <Text note>{about}</Text>
          </Row>
        ) : (
          <Text note color={shown ? 'muted' : 'green'}>
            {`${about} • ${accessLabel(exam)}${shown ? '' : ' • লুকানো'}`}
          </Text>
        )}
      </Column>
      <MenuButton
        icon={<EllipsisVertical size={20} />}
        label="সম্পাদনা / শেয়ার"
        entries={[
          ...(isDraft(exam) && !publishing
            ? [
                {
                  value: 'publish' as const,
                  label: 'প্রকাশ করুন (লাইভ)',
                  icon: <Rocket size={18} />,
                },
              ]
            : []),
          {
            value: 'edit' as const,
            label: 'সম্পাদনা (টাইমার/কাট/নিয়ম/উত্তর)',
            icon: <SquarePen size={18} />,
          },
          { value: 'share' as const, label: 'শেয়ার লিংক ও অ্যাক্সেস', icon: <Share2 size={18} /> },
        ]}
        onChoose={(action) => actions[action]()}
      />
      {isDraft(exam) ? (
        <Button small fit busy={publishing} onPress={() => publish()}>
          প্রকাশ করুন
        </Button>
      ) : (
        <Switch aria-label={`${title}: তাকে দেখান`} on={shown} onChange={props.onShow} />
      )}
    </Row>
  );
}
