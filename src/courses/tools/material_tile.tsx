import { Lock, SquareArrowOutUpRight } from 'lucide-react';
import { Api } from '../../api/api';
import { showSnack } from '../../kit/layers/messenger';
import { openLink } from '../../kit/layers/open_link';
import { Pressable } from '../../kit/look/button';
import { Icon } from '../../kit/look/icon';
import { IconSquare } from '../../kit/look/icon_square';
import { Column, Row } from '../../kit/look/layout';
import { Text } from '../../kit/look/text';
import { asId, asText, type JsonMap } from '../../util/parse';
import { fileKind } from '../../widgets/file_kind';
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
        if (locked) showSnack('কোর্সটি কিনলে ফাইলগুলো খুলবে');
        else openLink(addressOf(material, courseId));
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

function addressOf(material: JsonMap, courseId: number): string {
  if (material.kind === 'link') return asText(material.url).trim();
  const path = asText(material.file_path);
  if (path) return Api.I.client.base + path;
  const id = asId(material.id);
  return id === null ? '' : Api.I.courseMaterialUrl(courseId, id);
}
