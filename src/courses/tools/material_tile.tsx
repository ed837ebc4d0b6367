/*
 * Shows one course file as a pressable row with its icon, title and a line from fileLine. The
 * locked flag changes the colour, the closing icon and what a press does, so these three have to
 * stay in step. An open tile resolves its address from the material and the course at the moment
 * of the press.
 */
import { Lock, SquareArrowOutUpRight } from 'lucide-react';
import { showSnack } from '../../kit/layers/messenger';
import { openLink } from '../../kit/layers/open_link';
import { Pressable } from '../../kit/look/button';
import { Icon } from '../../kit/look/icon';
import { IconSquare } from '../../kit/look/icon_square';
import { Column, Row } from '../../kit/look/layout';
import { Text } from '../../kit/look/text';
import { asText, type JsonMap } from '../../util/parse';
import { fileKind } from '../../widgets/file_kind';
import { materialAddress } from '../../widgets/material_address';
import { fileLine } from './course_files';

interface Props {
  material: JsonMap;
  courseId: number;
  locked: boolean;
}

/** One file. It opens outside the client. */
export function MaterialTile({ material, courseId, locked }: Props) {
  const { icon, color } = fileKind(material);
  return (
    <Pressable
      padding={[10, 12]}
      background="surface"
      border="hairline"
      radius={12}
      onPress={() => {
        // A locked tile stays pressable on purpose of this answer: the press explains that the
        // course must be bought, and no address is worked out.
        if (locked) showSnack('কোর্সটি কিনলে ফাইলগুলো খুলবে');
        else openLink(materialAddress(material, courseId));
      }}
    >
      <Row gap={12}>
        <IconSquare icon={icon} color={locked ? 'muted' : color} />
        <Column grow gap={2}>
          <Text size={14.5} weight={600} height={1.45} lines={2}>
            {asText(material.title)}
          </Text>
          <Text note lines={1}>
            {fileLine(material)}
          </Text>
        </Column>
        <Icon of={locked ? Lock : SquareArrowOutUpRight} size={18} color="muted" />
      </Row>
    </Pressable>
  );
}
