/*
 * Draws one fixed card that opens the teacher guide. It takes no props and loads nothing, so it
 * looks the same whether the profile above it has arrived, is awaited or has failed.
 */
import { BookOpen, ExternalLink } from 'lucide-react';
import { Pressable } from '../../kit/look/button';
import { Icon } from '../../kit/look/icon';
import { IconSquare } from '../../kit/look/icon_square';
import { Column, Row } from '../../kit/look/layout';
import { Text } from '../../kit/look/text';
import { openTeacherGuide } from '../teacher_guide';

/**
 * The whole card is the button; the icon at its end only hints that the press leads elsewhere.
 */
export const TeacherGuideCard = () => (
  <Pressable
    onPress={openTeacherGuide}
    background="surface"
    border="hairline"
    radius={14}
    padding={14}
    data-key="teacher-guide"
  >
    <Row gap={12}>
      <IconSquare icon={BookOpen} color="primary" />
      <Column grow gap={2}>
        <Text size={15} weight={700}>
          খাতা দেখার নিয়ম
        </Text>
        <Text note>ছবিসহ ৬ ধাপ — কলমে নম্বর, মোট নম্বর, খাতা ফেরত</Text>
      </Column>
      <Icon of={ExternalLink} size={18} color="muted" />
    </Row>
  </Pressable>
);
