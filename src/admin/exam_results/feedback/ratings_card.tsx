/*
 * Draws the average and a bar for each number of stars, from five down to one, out of the ratings
 * reply.
 */
import { Box, Card, Row } from '../../../kit/look/layout';
import { ProgressBar } from '../../../kit/look/progress_bar';
import { Text } from '../../../kit/look/text';
import { asInt, asMap, asText, type JsonMap } from '../../../util/parse';

/** How many gave how many stars. */
export function RatingsCard({ ratings }: { ratings: JsonMap }) {
  // The whole against which the bars are measured; a missing count is taken as 0.
  const count = asInt(ratings.count) ?? 0;
  const distribution = asMap(ratings.distribution);
  // An empty text here means that there is no average, and the heading then says that nobody has
  // rated.
  const average = asText(ratings.average);
  return (
    <Card gap={8}>
      <Row gap={8} justify="between">
        <Text heading={2}>প্রশ্নপত্রের রেটিং</Text>
        <Text weight={700} color="gold">
          {average ? `${average} ★  (${count} জন)` : 'কেউ দেননি'}
        </Text>
      </Row>
      {[5, 4, 3, 2, 1].map((stars) => {
        // A number of stars missing from the distribution counts as 0. With 3 of 12 ratings the
        // bar's value is 3 / 12 = 0.25; without ratings it is set to 0, as 0 / 0 would give NaN.
        const given = asInt(distribution[stars]) ?? 0;
        return (
          <Row key={stars} gap={10}>
            <Text size={14} whole>{`${stars} ★`}</Text>
            <Box grow>
              <ProgressBar
                height={8}
                color="gold"
                label={`${stars} ★`}
                value={count > 0 ? given / count : 0}
              />
            </Box>
            <Box minWidth={28}>
              <Text size={14} align="end">
                {String(given)}
              </Text>
            </Box>
          </Row>
        );
      })}
    </Card>
  );
}
