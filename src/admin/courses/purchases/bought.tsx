import { Text } from '../../../kit/look/text';
import { asMap, asText, type RecordMap } from '../../../util/parse';

/**
 * Says who buys what above the fields of a decision, so that nobody decides about another payment than they
 * mean.
 */
export function Bought({ request }: { request: RecordMap }) {
  const [buyer, course] = [asMap(request.user), asMap(request.course)];
  return (
    <Text size={14} weight={600} color="ink">
      {[asText(buyer.name) || asText(buyer.mobile), asText(course.title) || 'কোর্স']
        .filter(Boolean)
        .join(' • ')}
    </Text>
  );
}
